/*
 * Places child number i at column i % columns and row i / columns. The cells keep their size when
 * room is short, since the minimum size equals the preferred one.
 */
#include "velmora/engine/ui/Grid.h"

#include <algorithm>

namespace velmora {

void Grid::List(Members& m) {
	LayoutGroup::List(m);
	m("cell", cell)("spacing", spacing)("columns", columns);
}

// Three cells of 100 with spacing 10 and padding 20 need 20 + 300 + 20 = 340.
float Grid::RoomFor(int cells, float padding, float cell, float spacing) {
	return cells > 0 ? padding + cell * static_cast<float>(cells) + spacing * static_cast<float>(cells - 1) : padding;
}

int Grid::childCount() const {
	int count = 0;
	ForEachChild([&](Rectangle&) { ++count; });
	return count;
}

float Grid::PreferredHeight(float) { return RoomFor(rowCount(), padding.height(), cell.y, spacing.y); }

void Grid::Arrange(Vector2 size) {
	// A single, partly filled row is aligned by the columns it uses, not by all columns.
	const int used = std::min(columnCount(), childCount());
	const Vector2 before = ShareBefore(alignment);
	const Vector2 spare = size - Vector2{RoomFor(used, padding.breadth(), cell.x, spacing.x), PreferredHeight(size.x)};
	const Vector2 start = Vector2{static_cast<float>(padding.left), static_cast<float>(padding.top)} + spare * before;
	int index = 0;
	ForEachChild([&](Rectangle& child) {
		const Vector2 step{static_cast<float>(index % columnCount()), static_cast<float>(index / columnCount())};
		Put(child, start + step * (cell + spacing), cell);
		++index;
	});
}

} // namespace velmora
