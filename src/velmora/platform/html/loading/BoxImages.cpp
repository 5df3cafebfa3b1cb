/*
 * Requests the background and content images of boxes and stores each in a slot of its box when it
 * arrives. All requests go through Request, which fills the slot before it calls back, so the
 * callbacks can look at the result and decide whether the container must refresh. Content may be
 * requested early; a later RequestContent then finds the slot taken and does nothing.
 */
#include "velmora/platform/html/loading/BoxImages.h"

#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/boxes/CssBoxFrame.h"
#include "velmora/platform/html/loading/ImageLoadHandler.h"

namespace velmora::Html {

namespace {

// The box disposes the handler before it is destroyed, so the callback may reference it.
void Request(CssBox& box, BoxImage& slot, std::string_view source, HtmlContainerInt& container,
	std::function<void(bool isAsync)> onArrived) {
	// The first request wins: a later one is ignored, even if it names another source.
	if (std::exchange(slot.isRequested, true)) return;
	const auto handler = std::make_shared<ImageLoadHandler>(container,
		[&slot, onArrived = std::move(onArrived)](std::shared_ptr<RImage> image, RRect rectangle, bool isAsync) {
			// The assignment replaces the whole slot, so isRequested has to be set again, or the
			// next call would request the image anew.
			slot = {.isRequested = true, .isLoadingComplete = true, .image = std::move(image), .rectangle = rectangle};
			onArrived(isAsync);
		});
	box.DisposeWithBox(handler);
	handler->LoadImage(std::string(source), box.attributes());
}

void RequestContentFrom(CssReplacedBox& box, std::string_view source, HtmlContainerInt& container) {
	Request(box, box.content, source, container, [&box, &container](bool isAsync) {
		if (!box.content.image) box.SetErrorBorder();
		// An image requested while painting was not part of the layout, even if it was available immediately.
		const bool isLate = box.IsElement("img") && !container.avoidImagesLateLoading;
		if (isAsync || isLate) container.RequestRefresh(box.IsLayoutRequired());
	});
}

} // namespace

void BoxImages::RequestBackground(CssBox& box, HtmlContainerInt& container) {
	const std::string_view source = box[CssProperty::BackgroundImage];
	if (source == "none") return;
	Request(box, box.layout().background, source, container, [&box, &container](bool isAsync) {
		// Unlike failed content, a failed background gets no error border, so there is nothing to
		// refresh.
		if (isAsync && box.layout().background.image) container.RequestRefresh(false);
	});
}

void BoxImages::RequestContentEarly(CssReplacedBox& box, HtmlContainerInt& container) {
	if (!box.IsElement("img") || (!container.avoidAsyncImagesLoading && !container.avoidImagesLateLoading)) return;
	const std::string_view content = box[CssProperty::Content];
	RequestContentFrom(box, content.empty() || content == "normal" ? box.src() : content, container);
}

void BoxImages::RequestContent(CssReplacedBox& box, HtmlContainerInt& container) {
	const auto* frame = dynamic_cast<const CssBoxFrame*>(&box);
	if (!frame) return RequestContentFrom(box, box.src(), container);
	// While the address is empty, the slot stays unrequested, so a later call can still load the
	// image.
	if (!frame->videoImageUrl.empty()) RequestContentFrom(box, frame->videoImageUrl, container);
}

} // namespace velmora::Html
