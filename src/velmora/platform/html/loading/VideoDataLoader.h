#pragma once

#include "velmora/engine/net/Http.h"
#include "velmora/platform/html/boxes/CssBoxFrame.h"

namespace velmora::Html {

class HtmlContainerInt;

// Fetches title, thumbnail and link of an embedded video. The hosts of the video services are configured in the section
// "VideoServices" of PlatformSettings. If they are missing, the frame shows the error border.
class VideoDataLoader final : public IDisposable, public std::enable_shared_from_this<VideoDataLoader> {
public:
	// The request is cancelled when the box is destroyed.
	static void StartIfVideo(CssBox& box, HtmlContainerInt& container);

	VideoDataLoader(CssBoxFrame& frame, HtmlContainerInt& container) : frame(&frame), container(container) {}
	void Dispose() override;

private:
	void Start();
	void OnResponse(const HttpResponse& response);
	void HandlePostApiCall();

	CssBoxFrame* frame; // null once disposed
	HtmlContainerInt& container;
	HttpRequest request;
};

} // namespace velmora::Html
