#pragma once

#include "platform/html/boxes/CssReplacedBox.h"

namespace Velmora::Html {

enum class VideoService { None, YouTube, Vimeo };

// An "iframe". One that embeds a video is shown as a preview that links to it; any other is an empty box with the error
// border. The box itself asks no service: the container starts a VideoDataLoader for it.
class CssBoxFrame final : public CssReplacedBox {
public:
	CssBoxFrame(std::shared_ptr<BoxDocument> document, HtmlTag tag);

	VideoService videoService() const { return videoService_; }
	bool isVideo() const { return videoService_ != VideoService::None; }
	bool isClickable() const override { return true; }
	std::string_view hrefLink() const override { return videoLinkUrl.empty() ? src() : videoLinkUrl; }

	// Empty until the service has answered.
	std::string videoTitle;
	std::string videoImageUrl;
	std::string videoLinkUrl;

private:
	const VideoService videoService_;
};

} // namespace Velmora::Html
