/*
 * Draws the borders of a box one side at a time. DrawBoxBorders picks the visible sides, and
 * DrawSide draws a path if a corner of the side is rounded, a polygon with slanted ends for
 * "inset" and "outset", and otherwise a straight line. Paths and lines run along the middle of the
 * border, so that a pen as wide as the border covers it. isFirst and isLast tell whether the left
 * and right edges belong to this rectangle. Turning and indexing rely on the clockwise order Top,
 * Right, Bottom, Left.
 */
#include "velmora/platform/html/paint/BordersDrawHandler.h"

#include "velmora/platform/html/paint/RenderUtils.h"

namespace velmora::Html {

namespace {

using enum Border;

RColor Darken(RColor color) { return RColor::FromArgb(color.r() / 2, color.g() / 2, color.b() / 2); }

// A rounded corner, in clockwise direction.
struct Arc {
	RPoint from;
	RPoint to;
	double radius;
	RGraphicsPath::Corner corner;
};

// The corner at which a side starts.
Arc ArcBefore(Border side, RRect line, CornerRadii radii) {
	using enum RGraphicsPath::Corner;
	const auto [northWest, northEast, southEast, southWest] = radii;
	const double left = line.x, top = line.y, right = line.right(), bottom = line.bottom();
	switch (side) {
	// With the line's corner at (0, 0) and a radius of 10, the arc leads from (0, 10) to (10, 0),
	// where the top line begins. With a radius of 0 both points are the corner itself.
	case Top: return {{left, top + northWest}, {left + northWest, top}, northWest, TopLeft};
	case Right: return {{right - northEast, top}, {right, top + northEast}, northEast, TopRight};
	case Bottom: return {{right, bottom - southEast}, {right - southEast, bottom}, southEast, BottomRight};
	case Left: break;
	}
	return {{left + southWest, bottom}, {left, bottom - southWest}, southWest, BottomLeft};
}

// One quarter from Left is (3 + 1) % 4 = 0, which is Top. Three quarters lead to the preceding
// side; a negative number would give an invalid index.
Border Turned(Border side, int quarters) { return AllBorders[(static_cast<int>(side) + quarters) % 4]; }

} // namespace

void BordersDrawHandler::DrawBoxBorders(bool antialiasCorners) {
	if (rectangle.isEmpty()) return;
	// Where borders overlap in a corner, the side drawn later covers the earlier one.
	for (const Border side : {Top, Left, Bottom, Right}) {
		if ((side == Left && !isFirst) || (side == Right && !isLast)) continue;
		if (!IsBorderless(side) && box.actualBorderWidth(side) > 0) DrawSide(side, antialiasCorners);
	}
}

void BordersDrawHandler::DrawSide(Border side, bool antialiasCorners) {
	const std::string_view style = StyleOf(side);
	// The light seems to come from the top left, so "inset" darkens the top and left sides and
	// "outset" the other two.
	const bool isInShadow = style == (side == Top || side == Left ? "inset" : "outset");
	const RColor own = box.actualColor(OfSide(CssProperty::BorderTopColor, side));
	const RColor color = isInShadow ? Darken(own) : own;

	if (const std::unique_ptr<RGraphicsPath> path = GetRoundedPath(side)) {
		const AntiAliasScope antialias(graphics, antialiasCorners);
		graphics.DrawPath(GetPen(side, color), *path);
	} else if (style == "inset" || style == "outset") {
		DrawBorder(side, color);
	} else {
		DrawStraightLine(side, GetPen(side, color));
	}
}

void BordersDrawHandler::DrawBorder(Border side, RColor color) {
	const RRect inner = Inside(1);
	const double left = rectangle.x, top = rectangle.y, right = rectangle.right(), bottom = rectangle.bottom();
	// On an edge that does not belong to this rectangle, the inner x equals the outer one, so the
	// top and bottom polygons end straight there.
	const double innerLeft = isFirst ? inner.x : left;
	const double innerRight = isLast ? inner.right() : right;
	// For a rectangle of 100 by 20 with borders of 2, the top polygon is (0, 0), (100, 0), (98,
	// 2), (2, 2). Neighbouring sides share the slanted edge in their corner. The order must match
	// the values of Border, which serve as the index.
	const RPoint polygons[][4] = {
		{{left, top}, {right, top}, {innerRight, inner.y}, {innerLeft, inner.y}},
		{{innerRight, inner.y}, {right, top}, {right, bottom}, {innerRight, inner.bottom()}},
		{{innerLeft, inner.bottom()}, {innerRight, inner.bottom()}, {right, bottom}, {left, bottom}},
		{{left, top}, {innerLeft, inner.y}, {innerLeft, inner.bottom()}, {left, bottom}},
	};
	graphics.DrawPolygon(graphics.GetSolidBrush(color), polygons[static_cast<int>(side)]);
}

void BordersDrawHandler::DrawStraightLine(Border side, RPen& pen) {
	// A top border of 4 at y = 10 gets its line at y = 12, and the pen then covers 10 to 14.
	const RRect line = Inside(0.5);
	if (side == Top || side == Bottom) {
		const double y = side == Top ? line.y : line.bottom();
		graphics.DrawLine(pen, {std::ceil(rectangle.x), y}, {rectangle.right() - 1, y});
	} else {
		const double x = side == Left ? line.x : line.right();
		graphics.DrawLine(pen, {x, std::ceil(rectangle.y)}, {x, std::floor(rectangle.bottom())});
	}
}

// The top and bottom borders include the corners. Left and right include a corner only if there is no adjacent border.
std::unique_ptr<RGraphicsPath> BordersDrawHandler::GetRoundedPath(Border side) const {
	const Arc first = ArcBefore(side, Inside(0.5), box.actualCorners());
	// A side ends at the corner where the next side in clockwise direction starts.
	const Arc second = ArcBefore(Turned(side, 1), Inside(0.5), box.actualCorners());
	// Null tells DrawSide to use a polygon or a straight line instead.
	if (first.radius <= 0 && second.radius <= 0) return nullptr;

	const bool isHorizontal = side == Top || side == Bottom;
	const bool drawsFirst = isHorizontal || IsBorderless(Turned(side, 3));
	const bool drawsSecond = isHorizontal || IsBorderless(Turned(side, 1));
	std::unique_ptr<RGraphicsPath> path = graphics.GetGraphicsPath();
	// If the first corner is left out, the path starts where its arc would have ended.
	const RPoint start = drawsFirst ? first.from : first.to;
	path->Start(start.x, start.y);
	if (drawsFirst && first.radius > 0) path->ArcTo(first.to.x, first.to.y, first.radius, first.corner);
	path->LineTo(second.from.x, second.from.y);
	if (drawsSecond && second.radius > 0) path->ArcTo(second.to.x, second.to.y, second.radius, second.corner);
	return path;
}

// Unsupported styles such as "double" are drawn as a plain line with the pen's current dash style.
RPen& BordersDrawHandler::GetPen(Border side, RColor color) {
	RPen& pen = graphics.GetPen(color);
	// Set on every call, since the pen belongs to the graphics and may still have the width of
	// another side.
	pen.SetWidth(box.actualBorderWidth(side));
	if (StyleOf(side) == "solid") pen.SetDashStyle(RDashStyle::Solid);
	if (StyleOf(side) == "dotted") pen.SetDashStyle(RDashStyle::Dot);
	if (StyleOf(side) == "dashed") pen.SetDashStyle(RDashStyle::Dash);
	return pen;
}

// A share of 0 gives the outer edge of the borders, 0.5 their middle and 1 their inner edge. Each
// side moves by its own width, so the borders may differ.
RRect BordersDrawHandler::Inside(double share) const {
	const auto part = [&](Border side) { return share * box.actualBorderWidth(side); };
	return RRect::FromLTRB(rectangle.x + part(Left), rectangle.y + part(Top), rectangle.right() - part(Right),
		rectangle.bottom() - part(Bottom));
}

} // namespace velmora::Html
