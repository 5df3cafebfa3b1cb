#pragma once

#include "velmora/engine/ui/LayoutGroup.h"

namespace velmora {

// A grid layout group: places its children in cells of one size, row by row from the upper left.
class Grid : public LayoutGroup {
public:
	Vector2 cell{100, 100};
	Vector2 spacing;
	int columns = 1;

	float PreferredWidth() override { return RoomFor(columnCount(), padding.breadth(), cell.x, spacing.x); }
	float PreferredHeight(float width) override;
	float MinWidth() override { return PreferredWidth(); }
	float MinHeight(float width) override { return PreferredHeight(width); }
	void Arrange(Vector2 size) override;
	void List(Members& m) override;

private:
	static float RoomFor(int cells, float padding, float cell, float spacing);
	int columnCount() const { return columns > 1 ? columns : 1; }
	int childCount() const;
	int rowCount() const { return (childCount() + columnCount() - 1) / columnCount(); }
};

} // namespace velmora
