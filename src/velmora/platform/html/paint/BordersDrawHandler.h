#pragma once

#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/drawing/RGraphics.h"

namespace velmora::Html {

// Draws the borders of one rectangle of a box. If the box spans several lines, only the first rectangle has a left
// border and only the last one a right border.
class BordersDrawHandler {
public:
	BordersDrawHandler(RGraphics& graphics, const CssBox& box, RRect rectangle, bool isFirst = true, bool isLast = true)
		: graphics(graphics), box(box), rectangle(rectangle), isFirst(isFirst), isLast(isLast) {}

	void DrawBoxBorders(bool antialiasCorners);
	// Draws one side as a solid polygon with mitred corners, regardless of its style.
	void DrawBorder(Border side, RColor color);

private:
	void DrawSide(Border side, bool antialiasCorners);
	void DrawStraightLine(Border side, RPen& pen);
	std::unique_ptr<RGraphicsPath> GetRoundedPath(Border side) const;
	RPen& GetPen(Border side, RColor color);
	std::string_view StyleOf(Border side) const { return box[OfSide(CssProperty::BorderTopStyle, side)]; }
	bool IsBorderless(Border side) const { return StyleOf(side) == "none" || StyleOf(side) == "hidden"; }
	// The rectangle, inset by this fraction of each border's width.
	RRect Inside(double share) const;

	RGraphics& graphics;
	const CssBox& box;
	const RRect rectangle;
	const bool isFirst;
	const bool isLast;
};

} // namespace velmora::Html
