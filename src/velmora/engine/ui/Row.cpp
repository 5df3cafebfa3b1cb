/*
 * Measures and arranges children side by side. Widths sums up their minimum and preferred widths,
 * Divide shares out the room, and Length turns that into the width of one child. Heights are
 * measured afterwards, because a child's height may depend on the width it gets.
 */
#include "velmora/engine/ui/Row.h"

#include <algorithm>

namespace velmora {

LineLayout::Measurements Row::Widths() const {
	Measurements measurements;
	ForEachChild(
		[&](Rectangle& child) { measurements.Add(child.MinWidth(), child.PreferredWidth(), ScaleOf(child).x); });
	return measurements;
}

float Row::PreferredWidth() {
	const Measurements measurements = Widths();
	return padding.breadth() + measurements.preferredSum + Gaps(measurements.count);
}

float Row::MinWidth() {
	const Measurements measurements = Widths();
	return padding.breadth() + measurements.minimumSum + Gaps(measurements.count);
}

float Row::PreferredHeight(float width) { return padding.height() + Highest(width, &Rectangle::PreferredHeight); }

float Row::MinHeight(float width) { return padding.height() + Highest(width, &Rectangle::MinHeight); }

float Row::Highest(float width, float (Rectangle::*height)(float)) const {
	// Uses the same division as Arrange, so the heights are measured for the widths that the
	// children will really receive.
	const Division division = Divide(Widths(), width - padding.breadth());
	float highest = 0;
	ForEachChild([&](Rectangle& child) {
		const Vector2 scale = ScaleOf(child);
		const float breadth = division.Length(child.MinWidth(), child.PreferredWidth(), scale.x);
		// The child is measured unscaled; its scale then gives the height it takes up in the row.
		highest = std::max(highest, (child.*height)(breadth)*scale.y);
	});
	return highest;
}

void Row::Arrange(Vector2 size) {
	const Vector2 room = size - Vector2{padding.breadth(), padding.height()};
	const Vector2 before = ShareBefore(alignment);
	const Measurements measurements = Widths();
	const Division division = Divide(measurements, room.x);
	// Puts a share of the unused width in front: of 300 with 200 used, a share of 0.5 leaves 50
	// before the first child.
	float left = static_cast<float>(padding.left) + (room.x - Used(measurements, division)) * before.x;
	ForEachChild([&](Rectangle& child) {
		const Vector2 scale = ScaleOf(child);
		const float width = division.Length(child.MinWidth(), child.PreferredWidth(), scale.x);
		const float height = Breadth(child.MinHeight(width), child.PreferredHeight(width), room.y);
		Put(child, {left, static_cast<float>(padding.top) + (room.y - height * scale.y) * before.y}, {width, height});
		// The next child starts after the scaled width, though Put receives the unscaled one.
		left += width * scale.x + spacing;
	});
}

} // namespace velmora
