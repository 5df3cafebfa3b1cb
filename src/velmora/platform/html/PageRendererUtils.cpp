#include "velmora/platform/html/PageRendererUtils.h"

#include "velmora/platform/html/HtmlContainerInt.h"

namespace velmora::Html {

static RSize LayOutWithin(RGraphics& graphics, HtmlContainerInt& container, RSize limit) {
	container.maxSize = limit;
	container.PerformLayout(graphics);
	return container.actualSize;
}

static double Restrict(double actual, double least, double most) {
	return std::max(least, most > 0 ? std::min(std::trunc(actual), most) : std::trunc(actual));
}

RSize PageRendererUtils::MeasureHtmlByRestrictions(
	RGraphics& graphics, HtmlContainerInt& container, RSize minSize, RSize maxSize) {
	RSize actual = LayOutWithin(graphics, container, container.maxSize);
	if (maxSize.width > 0 && maxSize.width < actual.width)
		actual = LayOutWithin(graphics, container, {maxSize.width, 0});
	const double width = Restrict(actual.width, minSize.width, maxSize.width);
	if (width > actual.width) actual = LayOutWithin(graphics, container, {width, 0});
	return {width, Restrict(actual.height, minSize.height, maxSize.height)};
}

RSize PageRendererUtils::Layout(
	RGraphics& graphics, HtmlContainerInt& container, RSize size, RSize minSize, RSize maxSize, AutoSize autoSize) {
	if (autoSize == AutoSize::None) {
		LayOutWithin(graphics, container, size);
		return size;
	}
	if (autoSize == AutoSize::HeightOnly) {
		const double height = LayOutWithin(graphics, container, {size.width, 0}).height;
		return std::abs(height - size.height) > 0.01 ? RSize{size.width, std::max(height, minSize.height)} : size;
	}
	const RSize natural = LayOutWithin(graphics, container, {});
	if (maxSize.width > 0 && maxSize.width < natural.width) return LayOutWithin(graphics, container, maxSize);
	return minSize.width > natural.width ? LayOutWithin(graphics, container, {minSize.width, 0}) : natural;
}

} // namespace velmora::Html
