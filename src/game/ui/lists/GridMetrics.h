#pragma once

#include "velmora/engine/math/Geometry.h"

namespace critters {

// The layout arithmetic of a vertical grid: how many columns fit into the viewport, and where each cell lies. Distances
// are measured downwards from the top of the first row.
struct GridMetrics {
	Vector2 cellSize;
	Vector2 spacing;
	Vector2 padding;
	int columns = 1;

	// The horizontal spacing is a minimum: the width that remains is spread evenly between the columns and at both
	// sides.
	static GridMetrics Fit(float viewportWidth, Vector2 cellSize, Vector2 spacing, Vector2 minPadding);

	float rowPitch() const { return cellSize.y + spacing.y; }
	int RowsFor(int cells) const { return (cells + columns - 1) / columns; }
	float HeightOf(int rows) const { return rowPitch() * static_cast<float>(rows) - spacing.y; }
	// The position of the cell's top left corner.
	Vector2 CornerOf(int cell) const;

	// A range of cell indices. Both ends are inclusive; it is empty when end < start.
	struct Range {
		int start = 0;
		int end = 0;

		bool operator==(const Range&) const = default;
		bool Contains(int index) const { return index >= start && index <= end; }
	};
	// The cells of all rows that touch the band from top to bottom, plus one more row. cells is the total number of
	// cells.
	Range CellsBetween(float top, float bottom, int cells) const;
};

} // namespace critters
