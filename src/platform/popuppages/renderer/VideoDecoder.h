#pragma once

#include "engine/picture/Png.h"
#include "platform/popuppages/renderer/VideoLibraries.h"
#include <memory>

namespace Velmora::Popups {

// Decodes the pictures of an MP4, WebM or GIF file in memory, one after the other and without end. One thread at a
// time.
class VideoDecoder {
public:
	struct Frame {
		Picture picture;
		double duration = 0; // seconds
	};

	// Both throw when the libraries are missing, or the video is unreadable or larger than 4096 x 4096 pixels.
	explicit VideoDecoder(std::string bytes, const VideoLibraries::Files& libraries = VideoLibraries::DefaultFiles());
	Frame NextFrame(int width, int height);
	~VideoDecoder();

private:
	struct State;
	const std::unique_ptr<State> state;
};

} // namespace Velmora::Popups
