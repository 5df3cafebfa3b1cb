/*
 * Turns a viewport width into columns and gaps, and derives from these the cell corners and the
 * cells within a scrolled band.
 */
#include "game/ui/lists/GridMetrics.h"

#include <algorithm>
#include <cmath>

namespace critters {

GridMetrics GridMetrics::Fit(float viewportWidth, Vector2 cellSize, Vector2 spacing, Vector2 minPadding) {
	const float available = viewportWidth - 2 * minPadding.x;
	// n columns need only n - 1 gaps, hence the added spacing. A width of 400 with cells of 100,
	// spacing 10 and padding 20 leaves 360: 370 / 110 gives 3 columns, the gap is 60 / 4 = 15 and
	// the padding 35.
	const float columns = std::max(1.0f, std::floor((spacing.x + available) / std::max(spacing.x + cellSize.x, 1.0f)));
	const float gap = std::floor((available - cellSize.x * columns) / (columns + 1));
	return {cellSize, {gap, spacing.y}, {minPadding.x + gap, minPadding.y}, static_cast<int>(columns)};
}

Vector2 GridMetrics::CornerOf(int cell) const {
	const int row = cell / columns;
	return {padding.x + (cellSize.x + spacing.x) * static_cast<float>(cell % columns),
		rowPitch() * static_cast<float>(row)};
}

GridMetrics::Range GridMetrics::CellsBetween(float top, float bottom, int cells) const {
	const float pitch = std::max(rowPitch(), 1.0f);
	const int firstRow = std::max(0, static_cast<int>(std::floor(top / pitch)));
	const int lastRow = static_cast<int>(std::ceil(bottom / pitch));
	// With a pitch of 130 and 3 columns, a band from 300 to 700 gives rows 2 to 6, so cells 6 to
	// 20, cut off at the last cell. With no cells the end is -1, which makes the range empty.
	return {columns * firstRow, std::min(columns * (lastRow + 1), cells) - 1};
}

} // namespace critters
