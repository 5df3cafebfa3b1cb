/*
 * Stacks its children from top to bottom and tells how much room they wish and need. Heights
 * depend on widths, so each child's width is settled before its heights are asked. Children count
 * with their scale applied, and the padding comes on top.
 */
#include "engine/ui/Column.h"

#include <algorithm>

float Column::WishWidth() { return padding.breadth() + Broadest(&Rectangle::WishWidth); }

float Column::NeededWidth() { return padding.breadth() + Broadest(&Rectangle::NeededWidth); }

float Column::Broadest(float (Rectangle::*width)()) const {
	float broadest = 0;
	ForEachChild([&](Rectangle& child) { broadest = std::max(broadest, (child.*width)() * ScaleOf(child).x); });
	return broadest;
}

float Column::WidthOf(Rectangle& child, float room) const {
	return Breadth(child.NeededWidth(), child.WishWidth(), room);
}

LineLayout::Wishes Column::Heights(float room) const {
	Wishes wishes;
	ForEachChild([&](Rectangle& child) {
		const float width = WidthOf(child, room);
		wishes.Add(child.NeededHeight(width), child.WishHeight(width), ScaleOf(child).y);
	});
	return wishes;
}

float Column::WishHeight(float width) {
	const Wishes wishes = Heights(width - padding.breadth());
	return padding.height() + wishes.wished + Gaps(wishes.count);
}

float Column::NeededHeight(float width) {
	const Wishes wishes = Heights(width - padding.breadth());
	return padding.height() + wishes.needed + Gaps(wishes.count);
}

void Column::Arrange(Vector2 size) {
	const Vector2 room = size - Vector2{padding.breadth(), padding.height()};
	const Vector2 before = ShareBefore(alignment);
	const Wishes wishes = Heights(room.x);
	const Division division = Divide(wishes, room.y);
	// The alignment shares out the height left over: with 100 of room, 60 used and a middle
	// alignment, the first child begins 20 below the padding.
	float top = static_cast<float>(padding.top) + (room.y - Used(wishes, division)) * before.y;
	ForEachChild([&](Rectangle& child) {
		const Vector2 scale = ScaleOf(child);
		const float width = WidthOf(child, room.x);
		// Must ask with the same width as Heights did, or the lengths would not match the
		// division.
		const float height = division.Length(child.NeededHeight(width), child.WishHeight(width), scale.y);
		Put(child, {static_cast<float>(padding.left) + (room.x - width * scale.x) * before.x, top}, {width, height});
		top += height * scale.y + spacing;
	});
}
