#pragma once

namespace velmora::Html {

// The size in pixels to which the units "vw" and "vh" refer.
struct Viewport {
	int width = 0;
	int height = 0;

	static Viewport OfScreen();
};

} // namespace velmora::Html
