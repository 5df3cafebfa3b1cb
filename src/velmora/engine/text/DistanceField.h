#pragma once

#include <cstdint>
#include <vector>

namespace velmora {

// A signed distance field (SDF): each pixel holds its distance from a shape's edge, 128 on it, more inside, less
// outside.
struct DistanceField {
	int width = 0;
	int height = 0;
	std::vector<std::uint8_t> pixels;

	// Computes the field from a coverage bitmap at twice its resolution. It extends `reach` of its own pixels beyond
	// the shape, where it falls to 0.
	static DistanceField Of(const std::vector<std::uint8_t>& coverage, int width, int height, int reach);
};

} // namespace velmora
