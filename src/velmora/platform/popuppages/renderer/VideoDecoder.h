#pragma once

#include "velmora/engine/picture/Png.h"
#include "velmora/platform/popuppages/renderer/VideoLibraries.h"
#include <memory>

namespace velmora::Popups {

// Decodes the frames of an MP4, WebM or GIF video in memory, in an endless loop. Not thread-safe.
class VideoDecoder {
public:
	struct Frame {
		Picture picture;
		double duration = 0; // seconds
	};

	// The constructor and NextFrame throw when the video libraries are missing, or when the video is invalid or larger
	// than 4096 x 4096 pixels.
	explicit VideoDecoder(std::string bytes, const VideoLibraries::Files& libraries = VideoLibraries::DefaultFiles());
	Frame NextFrame(int width, int height);
	~VideoDecoder();

private:
	struct State;
	const std::unique_ptr<State> state;
};

} // namespace velmora::Popups
