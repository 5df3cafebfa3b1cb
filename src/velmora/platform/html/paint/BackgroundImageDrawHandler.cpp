/*
 * Paints a box's background image once or as tiles, clipped to the given rectangle. The position
 * first places a single tile; on each repeated axis the origin is then moved back to cover the
 * start of the rectangle, and the filled area is extended to its full length. The box's image must
 * be loaded before the call.
 */
#include "velmora/platform/html/paint/BackgroundImageDrawHandler.h"

#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/paint/RenderUtils.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

constexpr double HalfPixel = 0.5;

RPoint LocationOf(std::string_view position, RRect rectangle, RSize image) {
	const auto has = [&](std::string_view keyword) { return FindIgnoreCase(position, keyword) != NotFound; };
	// With a rectangle 100 wide and an image 40 wide, 60 are free: "left" gives 0.5, "right" 60
	// and centring 30.5. The free size is negative if the image is larger.
	const RSize free = rectangle.size() - image;
	const RSize unnamed = has("0") ? RSize() : RSize{free.width / 2 + HalfPixel, free.height / 2 + HalfPixel};
	return rectangle.location() +
		RSize{has("left")      ? HalfPixel
				: has("right") ? free.width
							   : unnamed.width,
			has("top")          ? 0
				: has("bottom") ? free.height
								: unnamed.height};
}

// Goes back by whole tiles to the first one that starts at or before the edge.
double FirstTile(double start, double edge, double tile) {
	// With a start of 30, an edge of 0 and tiles of 20, it goes back by two tiles to -10.
	return start > edge ? start - std::ceil((start - edge) / tile) * tile : start;
}

} // namespace

void DrawBackgroundImage(RGraphics& graphics, const CssBox& box, RRect rectangle) {
	const RImage& image = *box.layout().background.image;
	const RRect part = box.layout().background.rectangle;
	const RRect source = part == RRect::Empty ? RRect{0, 0, image.width(), image.height()} : part;
	// The source's size is also the divisor in FirstTile, so it must not be zero there.
	if (source.isEmpty()) return;
	RPoint origin = LocationOf(box[CssProperty::BackgroundPosition], rectangle, source.size());

	const ClipScope clip(graphics, RRect::Intersect(rectangle, graphics.GetClip()));
	const std::string_view repeat = box[CssProperty::BackgroundRepeat];
	RRect filled = RRect::At(origin, source.size());
	if (repeat == "no-repeat") return graphics.DrawImage(image, filled, source);
	// Any value other than the three named ones, even an empty one, passes through both branches
	// and repeats on both axes.
	if (repeat != "repeat-y") {
		origin.x = FirstTile(origin.x, rectangle.x, source.width);
		filled = {rectangle.x, filled.y, rectangle.width, filled.height};
	}
	if (repeat != "repeat-x") {
		origin.y = FirstTile(origin.y, rectangle.y, source.height);
		filled = {filled.x, rectangle.y, filled.width, rectangle.height};
	}
	graphics.DrawRectangle(*graphics.GetTextureBrush(image, source, origin), filled);
}

} // namespace velmora::Html
