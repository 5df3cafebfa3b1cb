/*
 * Implements comparison, combination and text output for sizes, points and rectangles. Sizes and
 * rectangles compare with a tolerance that absorbs rounding errors.
 */
#include "velmora/platform/html/drawing/Geometry.h"

#include "velmora/base/text/Format.h"

#include <algorithm>
#include <cmath>

namespace velmora::Html {

static bool IsNear(double one, double other, double tolerance = 0.001) { return std::abs(one - other) < tolerance; }

// Both dimensions must be near 0, so 5 x 0 is not empty here, whereas RRect::isEmpty needs only
// one.
bool RSize::isEmpty() const { return IsNear(width, 0, 0.0001) && IsNear(height, 0, 0.0001); }

bool RSize::operator==(const RSize& other) const { return IsNear(width, other.width) && IsNear(height, other.height); }

// The outer braces are added separately because Format uses braces for its placeholders.
std::string RSize::ToText() const { return "{" + Format("Width={0}, Height={1}", width, height) + "}"; }

RSize RSize::Max(RSize one, RSize other) {
	return {std::max(one.width, other.width), std::max(one.height, other.height)};
}

bool RPoint::isEmpty() const { return IsNear(x, 0) && IsNear(y, 0); }

std::string RPoint::ToText() const { return "{" + Format("X={0}, Y={1}", x, y) + "}"; }

RRect RRect::Intersect(const RRect& one, const RRect& other) {
	const RRect common = FromLTRB(std::max(one.x, other.x), std::max(one.y, other.y),
		std::min(one.right(), other.right()), std::min(one.bottom(), other.bottom()));
	// Spans 0 to 10 and 12 to 20 give a width of 10 - 12 = -2 and thus Empty.
	return common.width >= 0 && common.height >= 0 ? common : Empty;
}

RRect RRect::Union(const RRect& one, const RRect& other) {
	// Empty is not ignored but counts as a point at the origin: joined with {5, 5, 10, 10} it
	// gives {0, 0, 15, 15}.
	return FromLTRB(std::min(one.x, other.x), std::min(one.y, other.y), std::max(one.right(), other.right()),
		std::max(one.bottom(), other.bottom()));
}

bool RRect::Contains(RPoint point) const {
	return x <= point.x && point.x < right() && y <= point.y && point.y < bottom();
}

bool RRect::Contains(const RRect& other) const {
	return x <= other.x && other.right() <= right() && y <= other.y && other.bottom() <= bottom();
}

bool RRect::IntersectsWith(const RRect& other) const {
	return other.x < right() && x < other.right() && other.y < bottom() && y < other.bottom();
}

RRect RRect::Inflate(RSize by) const {
	// Grows on both sides, hence the factor 2: {10, 10, 20, 20} by 5 x 5 gives {5, 5, 30, 30}.
	return {x - by.width, y - by.height, width + 2 * by.width, height + 2 * by.height};
}

bool RRect::operator==(const RRect& other) const {
	return IsNear(x, other.x) && IsNear(y, other.y) && size() == other.size();
}

std::string RRect::ToText() const {
	return "{" + Format("X={0},Y={1},Width={2},Height={3}", x, y, width, height) + "}";
}

} // namespace velmora::Html
