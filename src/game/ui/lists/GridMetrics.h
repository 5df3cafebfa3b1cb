#pragma once

#include "engine/math/Geometry.h"

// The arithmetic of a vertical grid: how many columns fit a viewport, and where a cell lies. Distances count down from
// the top of the first row.
struct GridMetrics {
	Vector2 cellSize;
	Vector2 spacing;
	Vector2 padding;
	int columns = 1;

	// The given horizontal spacing is only a minimum: what is left of the width is spread evenly, also beside the outer
	// columns.
	static GridMetrics Fit(float viewportWidth, Vector2 cellSize, Vector2 spacing, Vector2 minPadding);

	float rowPitch() const { return cellSize.y + spacing.y; }
	int RowsFor(int cells) const { return (cells + columns - 1) / columns; }
	float HeightOf(int rows) const { return rowPitch() * static_cast<float>(rows) - spacing.y; }
	// The top left corner of a cell.
	Vector2 CornerOf(int cell) const;

	// Cell indices, both inclusive; empty when the end lies before the start.
	struct Range {
		int start = 0;
		int end = 0;

		bool operator==(const Range&) const = default;
		bool Contains(int index) const { return index >= start && index <= end; }
	};
	// Of so many cells, those between two distances, and the row after them.
	Range CellsBetween(float top, float bottom, int cells) const;
};
