/*
 * Paints the inner area of a replaced box from its current load state, changing nothing in the
 * box. One entry point draws the picture or a state icon; the other adds video decorations and
 * does nothing for boxes that are not video frames. Since the overlay is translucent shading and
 * text, it has to be painted after the picture.
 */
#include "platform/html/paint/ReplacedContent.h"

#include "platform/html/boxes/CssBoxFrame.h"
#include "platform/html/drawing/RAdapter.h"
#include "platform/html/paint/RenderUtils.h"

namespace velmora::Html {

namespace {

constexpr RColor Shade{0xA0000000};
constexpr RSize PlayButton{60, 40};

// Strict on both axes: a 19 by 19 place fails against {19, 19}, while 20 by 20 passes.
bool IsLargerThan(RRect rectangle, RSize size) {
	return rectangle.width > size.width && rectangle.height > size.height;
}

void DrawTitle(RGraphics& graphics, RAdapter& adapter, const CssBoxFrame& frame, RRect place) {
	const std::shared_ptr<RFont> font = adapter.GetFont("Arial", 9, RFontStyle::Regular);
	graphics.DrawRectangle(
		graphics.GetSolidBrush(Shade), {place.x, place.y, place.width, frame.actualFont().height() + 7});
	graphics.DrawString(frame.videoTitle, *font, RColor::WhiteSmoke, {place.x + 3, place.y + 3, 0, 0}, false);
}

void DrawPlay(RGraphics& graphics, RRect place) {
	const auto [width, height] = PlayButton;
	const RPoint corner = place.location() + RSize{(place.width - width) / 2, (place.height - height) / 2};
	// Relative to the corner of the 60 by 40 button the points are (21, 30), (21, 10) and (41,
	// 20), so the triangle points right.
	const RPoint triangle[] = {corner + RSize{width / 3 + 1, 3 * height / 4}, corner + RSize{width / 3 + 1, height / 4},
		corner + RSize{2 * width / 3 + 1, height / 2}};
	const AntiAliasScope antialias(graphics, true);
	graphics.DrawRectangle(graphics.GetSolidBrush(Shade), RRect::At(corner, PlayButton));
	graphics.DrawPolygon(graphics.GetSolidBrush(RColor::White), triangle);
}

} // namespace

void ReplacedContent::DrawImage(RGraphics& graphics, RAdapter& adapter, const CssReplacedBox& box, RRect place) {
	const BoxImage& content = box.content;
	if (content.image) {
		if (place.isEmpty()) return;
		if (content.rectangle == RRect::Empty) return graphics.DrawImage(*content.image, place);
		return graphics.DrawImage(*content.image, place, content.rectangle);
	}
	const auto* frame = dynamic_cast<const CssBoxFrame*>(&box);
	const bool hasRoom = IsLargerThan(place, {19, 19});
	// Complete without an image means failure. Frames get no error icon here, and one that is no
	// video also shows nothing while loading.
	if (content.isLoadingComplete) {
		if (!frame && hasRoom) RenderUtils::DrawImageErrorIcon(graphics, adapter, place);
	} else if (!frame || frame->isVideo()) {
		RenderUtils::DrawImageLoadingIcon(graphics, adapter, place);
		if (hasRoom) graphics.DrawRectangle(graphics.GetPen(RColor::LightGray), place);
	}
}

void ReplacedContent::DrawVideoOverlay(RGraphics& graphics, RAdapter& adapter, const CssReplacedBox& box, RRect place) {
	const auto* frame = dynamic_cast<const CssBoxFrame*>(&box);
	if (!frame || !frame->isVideo()) return;
	// The box must have a word by now. Sizes are tested on its rectangle, though drawing uses the
	// given place: 60 by 45 gets a title but no button, which needs more than 70 by 50.
	const RRect whole = box.words().front().rectangle;
	if (!frame->videoTitle.empty() && IsLargerThan(whole, {40, 40})) DrawTitle(graphics, adapter, *frame, place);
	if (IsLargerThan(whole, PlayButton + RSize{10, 10})) DrawPlay(graphics, place);
}

} // namespace velmora::Html
