/*
 * Draws what a replaced box shows inside its borders. DrawImage picks the image, an icon or
 * nothing from the loading state, and DrawVideoOverlay then adds controls for video frames, so it
 * has to be called second. Both leave out parts for which the box is too small.
 */
#include "velmora/platform/html/paint/ReplacedContent.h"

#include "velmora/platform/html/boxes/CssBoxFrame.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/paint/RenderUtils.h"

namespace velmora::Html {

namespace {

constexpr RColor Shade{0xA0000000};
constexpr RSize PlayButton{60, 40};

bool IsLargerThan(RRect rectangle, RSize size) {
	return rectangle.width > size.width && rectangle.height > size.height;
}

void DrawTitle(RGraphics& graphics, RAdapter& adapter, const CssBoxFrame& frame, RRect area) {
	const std::shared_ptr<RFont> font = adapter.GetFont("Arial", 9, RFontStyle::Regular);
	graphics.DrawRectangle(
		graphics.GetSolidBrush(Shade), {area.x, area.y, area.width, frame.actualFont().height() + 7});
	graphics.DrawString(frame.videoTitle, *font, RColor::WhiteSmoke, {area.x + 3, area.y + 3, 0, 0}, false);
}

void DrawPlay(RGraphics& graphics, RRect area) {
	const auto [width, height] = PlayButton;
	// The button is centred in the area. Relative to its corner, the triangle has the points (21,
	// 30), (21, 10) and (41, 20), so it points to the right.
	const RPoint corner = area.location() + RSize{(area.width - width) / 2, (area.height - height) / 2};
	const RPoint triangle[] = {corner + RSize{width / 3 + 1, 3 * height / 4}, corner + RSize{width / 3 + 1, height / 4},
		corner + RSize{2 * width / 3 + 1, height / 2}};
	const AntiAliasScope antialias(graphics, true);
	graphics.DrawRectangle(graphics.GetSolidBrush(Shade), RRect::At(corner, PlayButton));
	graphics.DrawPolygon(graphics.GetSolidBrush(RColor::White), triangle);
}

} // namespace

void ReplacedContent::DrawImage(RGraphics& graphics, RAdapter& adapter, const CssReplacedBox& box, RRect area) {
	const BoxImage& content = box.content;
	if (content.image) {
		if (area.isEmpty()) return;
		// An empty source rectangle stands for the whole image; otherwise only that part is scaled
		// into the area.
		if (content.rectangle == RRect::Empty) return graphics.DrawImage(*content.image, area);
		return graphics.DrawImage(*content.image, area, content.rectangle);
	}
	const auto* frame = dynamic_cast<const CssBoxFrame*>(&box);
	const bool hasRoom = IsLargerThan(area, {19, 19});
	// Loading that is complete without an image has failed. Frames show no error icon, and frames
	// without a video show no loading icon either.
	if (content.isLoadingComplete) {
		if (!frame && hasRoom) RenderUtils::DrawImageErrorIcon(graphics, adapter, area);
	} else if (!frame || frame->isVideo()) {
		RenderUtils::DrawImageLoadingIcon(graphics, adapter, area);
		if (hasRoom) graphics.DrawRectangle(graphics.GetPen(RColor::LightGray), area);
	}
}

void ReplacedContent::DrawVideoOverlay(RGraphics& graphics, RAdapter& adapter, const CssReplacedBox& box, RRect area) {
	const auto* frame = dynamic_cast<const CssBoxFrame*>(&box);
	if (!frame || !frame->isVideo()) return;
	// The box must have at least one word. Only the size of its rectangle is used, so the missing
	// paint offset does not matter.
	const RRect whole = box.words().front().rectangle;
	if (!frame->videoTitle.empty() && IsLargerThan(whole, {40, 40})) DrawTitle(graphics, adapter, *frame, area);
	// The play button needs a margin: the box must be wider than 70 and higher than 50.
	if (IsLargerThan(whole, PlayButton + RSize{10, 10})) DrawPlay(graphics, area);
}

} // namespace velmora::Html
