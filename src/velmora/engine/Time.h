#pragma once

#include <cstdint>

namespace velmora {

// The time of the frame loop. Frame time (delta time) drives all movement; it stands still while the app is paused.
struct FrameClock {
	double frameTime = 0;          // seconds since the last frame, times the time scale
	double unscaledFrameTime = 0;  // the same without the scale
	double timeScale = 1;
	double gameTime = 0;           // sum of the frame times
	std::int64_t frame = 0;        // number of the present frame
};

// The clock of the current frame loop.
FrameClock& Clock();

} // namespace velmora
