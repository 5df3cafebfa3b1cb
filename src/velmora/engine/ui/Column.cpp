/*
 * Measures and places children stacked from the top. Widths come first, because a child's height
 * depends on the width it gets. Measuring and arranging share WidthOf and Heights, so both reckon
 * with the same sizes.
 */
#include "velmora/engine/ui/Column.h"

#include <algorithm>

namespace velmora {

float Column::PreferredWidth() { return padding.breadth() + Broadest(&Rectangle::PreferredWidth); }

float Column::MinWidth() { return padding.breadth() + Broadest(&Rectangle::MinWidth); }

// The member pointer selects minimum or preferred width. Without children the result is 0.
float Column::Broadest(float (Rectangle::*width)()) const {
	float broadest = 0;
	ForEachChild([&](Rectangle& child) { broadest = std::max(broadest, (child.*width)() * ScaleOf(child).x); });
	return broadest;
}

float Column::WidthOf(Rectangle& child, float room) const {
	return Breadth(child.MinWidth(), child.PreferredWidth(), room);
}

LineLayout::Measurements Column::Heights(float room) const {
	Measurements measurements;
	ForEachChild([&](Rectangle& child) {
		const float width = WidthOf(child, room);
		measurements.Add(child.MinHeight(width), child.PreferredHeight(width), ScaleOf(child).y);
	});
	return measurements;
}

float Column::PreferredHeight(float width) {
	// The given width includes the padding, which the children cannot use.
	const Measurements measurements = Heights(width - padding.breadth());
	return padding.height() + measurements.preferredSum + Gaps(measurements.count);
}

float Column::MinHeight(float width) {
	const Measurements measurements = Heights(width - padding.breadth());
	return padding.height() + measurements.minimumSum + Gaps(measurements.count);
}

void Column::Arrange(Vector2 size) {
	const Vector2 room = size - Vector2{padding.breadth(), padding.height()};
	const Vector2 before = ShareBefore(alignment);
	const Measurements measurements = Heights(room.x);
	const Division division = Divide(measurements, room.y);
	// Counted downwards from the upper edge. With 100 of room, 60 used and a share of 0.5, the
	// stack starts 20 below the padding.
	float top = static_cast<float>(padding.top) + (room.y - Used(measurements, division)) * before.y;
	ForEachChild([&](Rectangle& child) {
		const Vector2 scale = ScaleOf(child);
		const float width = WidthOf(child, room.x);
		const float height = division.Length(child.MinHeight(width), child.PreferredHeight(width), scale.y);
		Put(child, {static_cast<float>(padding.left) + (room.x - width * scale.x) * before.x, top}, {width, height});
		// The child gets its unscaled size but takes up the scaled one: height 50 at scale 0.5
		// with spacing 10 moves on by 35.
		top += height * scale.y + spacing;
	});
}

} // namespace velmora
