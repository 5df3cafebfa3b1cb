#pragma once

#include <string>
#include <string_view>

namespace velmora {

// Room kept free along the edges of a layout group.
struct Padding {
	int left = 0;
	int right = 0;
	int top = 0;
	int bottom = 0;

	bool operator==(const Padding&) const = default;
	float breadth() const { return static_cast<float>(left + right); }
	float height() const { return static_cast<float>(top + bottom); }
	std::string ToText() const;
};

// "left right top bottom"; two numbers stand for the sides and for top and bottom, one for all edges.
bool TryParse(std::string_view text, Padding& padding);

} // namespace velmora
