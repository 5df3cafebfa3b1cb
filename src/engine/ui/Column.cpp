#include "engine/ui/Column.h"

#include <algorithm>

float Column::WishWidth() {
	float broadest = 0;
	ForEachChild([&](Rectangle& child) { broadest = std::max(broadest, child.WishWidth() * ScaleOf(child).x); });
	return padding.breadth() + broadest;
}

float Column::NeededWidth() {
	float broadest = 0;
	ForEachChild([&](Rectangle& child) { broadest = std::max(broadest, child.NeededWidth() * ScaleOf(child).x); });
	return padding.breadth() + broadest;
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
	const float used = wishes.needed + (wishes.wished - wishes.needed) * division.share +
		division.extra * static_cast<float>(wishes.count) + Gaps(wishes.count);
	float top = static_cast<float>(padding.top) + (room.y - used) * before.y;
	ForEachChild([&](Rectangle& child) {
		const Vector2 scale = ScaleOf(child);
		const float width = WidthOf(child, room.x);
		const float height = division.Length(child.NeededHeight(width), child.WishHeight(width), scale.y);
		Put(child, {static_cast<float>(padding.left) + (room.x - width * scale.x) * before.x, top}, {width, height});
		top += height * scale.y + spacing;
	});
}
