#pragma once

#include <string>

namespace velmora::Html {

// Page geometry in pixels, with y pointing down.

struct RSize {
	double width = 0;
	double height = 0;

	bool isEmpty() const;
	RSize operator+(RSize other) const { return {width + other.width, height + other.height}; }
	RSize operator-(RSize other) const { return {width - other.width, height - other.height}; }
	// Equal within 0.001.
	bool operator==(const RSize& other) const;
	std::string ToText() const;

	// The maximum of each dimension.
	static RSize Max(RSize one, RSize other);
};

struct RPoint {
	double x = 0;
	double y = 0;

	bool isEmpty() const;
	RPoint operator+(RSize size) const { return {x + size.width, y + size.height}; }
	RPoint operator-(RSize size) const { return {x - size.width, y - size.height}; }
	bool operator==(const RPoint&) const = default;
	std::string ToText() const;
};

struct RRect {
	double x = 0;
	double y = 0;
	double width = 0;
	double height = 0;

	static const RRect Empty;
	static RRect At(RPoint location, RSize size) { return {location.x, location.y, size.width, size.height}; }
	static RRect FromLTRB(double left, double top, double right, double bottom) {
		return {left, top, right - left, bottom - top};
	}
	// Rectangles that only touch give a result with width or height 0. Disjoint ones give Empty.
	static RRect Intersect(const RRect& one, const RRect& other);
	static RRect Union(const RRect& one, const RRect& other);

	double right() const { return x + width; }
	double bottom() const { return y + height; }
	RPoint location() const { return {x, y}; }
	RSize size() const { return {width, height}; }
	bool isEmpty() const { return width <= 0 || height <= 0; }

	// The right and bottom edges are exclusive.
	bool Contains(RPoint point) const;
	bool Contains(const RRect& other) const;
	// False for rectangles that only touch.
	bool IntersectsWith(const RRect& other) const;
	[[nodiscard]] RRect Offset(RPoint by) const { return {x + by.x, y + by.y, width, height}; }
	[[nodiscard]] RRect Inflate(RSize by) const;

	// Equal within 0.001.
	bool operator==(const RRect& other) const;
	std::string ToText() const;
};

inline constexpr RRect RRect::Empty{};

// The sides of a box, in CSS order.
enum class Border { Top, Right, Bottom, Left };
inline constexpr Border AllBorders[] = {Border::Top, Border::Right, Border::Bottom, Border::Left};

struct CornerRadii {
	double northWest = 0;
	double northEast = 0;
	double southEast = 0;
	double southWest = 0;

	bool isRounded() const { return northWest > 0 || northEast > 0 || southEast > 0 || southWest > 0; }
};

} // namespace velmora::Html
