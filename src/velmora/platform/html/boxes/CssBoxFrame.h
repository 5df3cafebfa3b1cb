#pragma once

#include "velmora/platform/html/boxes/CssReplacedBox.h"

namespace velmora::Html {

enum class VideoService { None, YouTube, Vimeo };

// An "iframe" element. An embedded video is shown as a preview image that links to it; any other frame is an empty box
// with an error border. VideoDataLoader fetches the preview data.
class CssBoxFrame final : public CssReplacedBox {
public:
	CssBoxFrame(std::shared_ptr<BoxDocument> document, HtmlTag tag);

	VideoService videoService() const { return videoService_; }
	bool isVideo() const { return videoService_ != VideoService::None; }
	bool isClickable() const override { return true; }
	std::string_view hrefLink() const override { return videoLinkUrl.empty() ? src() : videoLinkUrl; }

	// Empty until the video service has responded.
	std::string videoTitle;
	std::string videoImageUrl;
	std::string videoLinkUrl;

private:
	const VideoService videoService_;
};

} // namespace velmora::Html
