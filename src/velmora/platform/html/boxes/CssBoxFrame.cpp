/*
 * Recognizes embedded videos by the host name in the frame's "src" and gives a frame from any
 * other host an error border.
 */
#include "velmora/platform/html/boxes/CssBoxFrame.h"

#include "velmora/engine/net/Origin.h"

namespace velmora::Html {

static VideoService VideoServiceOf(std::string_view url) {
	const std::string host = Origin(std::string(url)).host;
	if (host.contains("youtube.com")) return VideoService::YouTube;
	return host.contains("vimeo.com") ? VideoService::Vimeo : VideoService::None;
}

CssBoxFrame::CssBoxFrame(std::shared_ptr<BoxDocument> document, HtmlTag tag)
	: CssReplacedBox(std::move(document), std::move(tag)), videoService_(VideoServiceOf(src())) {
	if (!isVideo()) SetErrorBorder();
}

} // namespace velmora::Html
