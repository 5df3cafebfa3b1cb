/*
 * Works out the space an image takes up in layout from its CSS lengths and, once loaded, its
 * pixels. NaturalSize supplies a starting size, then a specified width and "max-width" replace its
 * width. The height is settled after that because it may be scaled from the final width. While
 * there is no image, a placeholder with a fixed aspect ratio takes its place.
 */
#include "velmora/platform/html/layout/ImageSize.h"

#include "velmora/platform/html/boxes/CssReplacedBox.h"
#include "velmora/platform/html/css/CssLength.h"
#include "velmora/platform/html/drawing/DrawingTools.h"

namespace velmora::Html {

namespace {

// The size of a box whose image is not loaded.
constexpr double PlaceholderWidth = 20;
constexpr float PlaceholderHeight = 22.8f;
constexpr float PlaceholderAspect = 1.14f;

// Units other than pixels and percent are ignored.
std::optional<double> ResolveWidth(const CssLength& length, const CssBox& box) {
	if (length.isPositivePixels()) return length.number();
	if (length.isPercentage() && length.number() > 0) return length.number() * box.containingBlock().size.width;
	return std::nullopt;
}

RSize NaturalSize(const BoxImage& content, const CssLength& height) {
	// The height of 0 is provisional: MeasureImageSize replaces it whenever there is no image.
	if (!content.image) return {height.isPositivePixels() ? height.number() / PlaceholderAspect : PlaceholderWidth, 0};
	if (content.rectangle != RRect::Empty) return content.rectangle.size();
	return {content.image->width(), content.image->height()};
}

} // namespace

RSize MeasureImageSize(const CssReplacedBox& box) {
	const CssLength width(box[CssProperty::Width]);
	const CssLength height(box[CssProperty::Height]);
	const bool hasHeight = height.isPositivePixels();
	RSize size = NaturalSize(box.content, height);

	const std::optional<double> given = ResolveWidth(width, box);
	size.width = given.value_or(size.width);
	// A percentage width overrides a pixel height: a 200 by 100 image with a width of 50% in a 300
	// wide block becomes 150 by 75, even if its height is given as 40.
	bool scalesHeight = given && (width.isPercentage() || !hasHeight);
	const std::optional<double> most = ResolveWidth(CssLength(box[CssProperty::MaxWidth]), box);
	if (most && *most >= 0 && *most < size.width) {
		size.width = *most;
		scalesHeight = !hasHeight;
	}

	const RImage* image = box.content.image.get();
	if (hasHeight) size.height = height.number();
	if (!hasHeight && !image) size.height = size.width > 0 ? size.width * PlaceholderAspect : PlaceholderHeight;
	if (image && image->width() > 0 && image->height() > 0) {
		if (scalesHeight)
			size.height = image->height() * size.width / image->width();
		else if (hasHeight && !width.isPositivePixels())
			size.width = image->width() * size.height / image->height();
	}
	return {size.width, size.height + box.verticalInsets()};
}

} // namespace velmora::Html
