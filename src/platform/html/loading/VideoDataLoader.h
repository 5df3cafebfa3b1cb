#pragma once

#include "engine/net/Http.h"
#include "platform/html/boxes/CssBoxFrame.h"

namespace Velmora::Html {

class HtmlContainerInt;

// Asks a video service for the title, the thumbnail and the link of the video that a frame embeds. The services' hosts
// are the section "VideoServices" of the platform's settings; without one, the frame shows the error border.
class VideoDataLoader final : public IDisposable, public std::enable_shared_from_this<VideoDataLoader> {
public:
	// The request ends with the box.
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

} // namespace Velmora::Html
