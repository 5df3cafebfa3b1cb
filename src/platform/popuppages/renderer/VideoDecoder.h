#pragma once

#include "engine/picture/Png.h"
#include <memory>

namespace Velmora::Popups {

// Decodes the pictures of an MP4, WebM or GIF file in memory, one after the other and without end. Its libraries are
// loaded when the first video plays: linked, they would slow down every start. One thread at a time.
class VideoDecoder {
public:
	struct Frame {
		Picture picture;
		double duration = 0; // seconds
	};

	// Both throw when the libraries are missing or the video is unreadable.
	explicit VideoDecoder(std::string bytes);
	Frame NextFrame(int width, int height);
	~VideoDecoder();

private:
	struct State;
	const std::unique_ptr<State> state;
};

} // namespace Velmora::Popups
