#pragma once

#include <cstdint>
#include <vector>

// A picture that tells, for every pixel, how far it is from a shape's edge: 128 on it, more inside, less outside.
struct DistanceField {
	int width = 0;
	int height = 0;
	std::vector<std::uint8_t> pixels;

	// Of a shape given by its coverage, drawn twice as large as the field. The field reaches so many of its own pixels
	// beyond the shape, where it falls to 0.
	static DistanceField Of(const std::vector<std::uint8_t>& coverage, int width, int height, int reach);
};
