/*
 * Builds the outline of rounded rectangles and draws the small framed icons that stand in for an
 * image.
 */
#include "velmora/platform/html/paint/RenderUtils.h"

#include "velmora/platform/html/drawing/RAdapter.h"

namespace velmora::Html {

// The frame appears even without an icon. The icon keeps its natural size and starts one unit
// inside the frame.
static void DrawFramedIcon(RGraphics& graphics, const RImage* icon, RRect frame) {
	graphics.DrawRectangle(graphics.GetPen(RColor::LightGray), frame);
	if (icon) graphics.DrawImage(*icon, {frame.x + 1, frame.y + 1, icon->width(), icon->height()});
}

// Radii are used as given, so two neighbours must fit on their common side. For a 100 x 50
// rectangle at the origin with radii of 10, the path runs from (10, 0) to (90, 0), then arcs to
// (100, 10). With a radius of 0, the lines meet in the corner.
std::unique_ptr<RGraphicsPath> RenderUtils::GetRoundRect(RGraphics& graphics, RRect rectangle, CornerRadii radii) {
	using enum RGraphicsPath::Corner;
	const auto [northWest, northEast, southEast, southWest] = radii;
	const double left = rectangle.x, top = rectangle.y, right = rectangle.right(), bottom = rectangle.bottom();
	std::unique_ptr<RGraphicsPath> path = graphics.GetGraphicsPath();
	path->Start(left + northWest, top);
	path->LineTo(right - northEast, top);
	if (northEast > 0) path->ArcTo(right, top + northEast, northEast, TopRight);
	path->LineTo(right, bottom - southEast);
	if (southEast > 0) path->ArcTo(right - southEast, bottom, southEast, BottomRight);
	path->LineTo(left + southWest, bottom);
	if (southWest > 0) path->ArcTo(left, bottom - southWest, southWest, BottomLeft);
	path->LineTo(left, top + northWest);
	if (northWest > 0) path->ArcTo(left + northWest, top, northWest, TopLeft);
	return path;
}

void RenderUtils::DrawImageLoadingIcon(RGraphics& graphics, RAdapter& adapter, RRect area) {
	DrawFramedIcon(graphics, adapter.GetLoadingImage(), {area.x + 3, area.y + 3, 13, 14});
}

void RenderUtils::DrawImageErrorIcon(RGraphics& graphics, RAdapter& adapter, RRect area) {
	DrawFramedIcon(graphics, adapter.GetLoadingFailedImage(), {area.x + 2, area.y + 2, 15, 15});
}

} // namespace velmora::Html
