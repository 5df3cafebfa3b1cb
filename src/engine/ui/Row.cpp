/*
 * Sums the children's widths along the line and takes the highest child across it. A height
 * depends on the width a child ends up with, so Highest and Arrange both divide the width first
 * and ask for heights afterwards. They must divide alike, or the measured height would not suit
 * the arranged children.
 */
#include "engine/ui/Row.h"

#include <algorithm>

LineLayout::Wishes Row::Widths() const {
	Wishes wishes;
	ForEachChild([&](Rectangle& child) { wishes.Add(child.NeededWidth(), child.WishWidth(), ScaleOf(child).x); });
	return wishes;
}

float Row::WishWidth() {
	const Wishes wishes = Widths();
	return padding.breadth() + wishes.wished + Gaps(wishes.count);
}

float Row::NeededWidth() {
	const Wishes wishes = Widths();
	return padding.breadth() + wishes.needed + Gaps(wishes.count);
}

float Row::WishHeight(float width) { return padding.height() + Highest(width, &Rectangle::WishHeight); }

float Row::NeededHeight(float width) { return padding.height() + Highest(width, &Rectangle::NeededHeight); }

float Row::Highest(float width, float (Rectangle::*height)(float)) const {
	const Division division = Divide(Widths(), width - padding.breadth());
	float highest = 0;
	ForEachChild([&](Rectangle& child) {
		const Vector2 scale = ScaleOf(child);
		const float breadth = division.Length(child.NeededWidth(), child.WishWidth(), scale.x);
		// The child answers in its own units; its scale turns that into height in the row.
		highest = std::max(highest, (child.*height)(breadth)*scale.y);
	});
	return highest;
}

void Row::Arrange(Vector2 size) {
	const Vector2 room = size - Vector2{padding.breadth(), padding.height()};
	const Vector2 before = ShareBefore(alignment);
	const Wishes wishes = Widths();
	const Division division = Divide(wishes, room.x);
	// Room left over goes before the children by the alignment's share: 300 of room, 200 used and
	// a share of 0.5 move them by 50.
	float left = static_cast<float>(padding.left) + (room.x - Used(wishes, division)) * before.x;
	ForEachChild([&](Rectangle& child) {
		const Vector2 scale = ScaleOf(child);
		const float width = division.Length(child.NeededWidth(), child.WishWidth(), scale.x);
		const float height = Breadth(child.NeededHeight(width), child.WishHeight(width), room.y);
		Put(child, {left, static_cast<float>(padding.top) + (room.y - height * scale.y) * before.y}, {width, height});
		// A child 100 wide at scale 0.5 with spacing 10 advances by 60.
		left += width * scale.x + spacing;
	});
}
