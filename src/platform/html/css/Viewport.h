#pragma once

namespace Velmora::Html {

// The canvas against which "vw" and "vh" are measured, in pixels.
struct Viewport {
	int width = 0;
	int height = 0;

	static Viewport OfScreen();
};

} // namespace Velmora::Html
