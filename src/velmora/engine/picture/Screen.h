#pragma once

#include "velmora/engine/math/Rect.h"

namespace velmora {

// The game's virtual screen: 1080 units wide whatever the window, 1920 to 2520 high by its aspect ratio, origin at the
// bottom left. A taller window is letterboxed; a wider one shows the screen as a centred column, and also what is drawn
// beside that column. Only drawing, input and screen capture know physical pixels.
//
// Width and height may be read from any thread. Without a window the screen is 1080 x 1920.
class Screen {
public:
	static constexpr float Width = 1080;
	static constexpr float LowestHeight = 1920;
	static constexpr float GreatestHeight = 2520;

	static float width() { return Width; }
	static float height();
	// The part of the window that can be drawn on, in units: it begins left of 0 in a wide window.
	static Rect visible();

	// Adapts to the window's size, in physical pixels.
	static void Fit(int windowWidth, int windowHeight);
	static float pixelsPerUnit();
	// Between the window's pixels, counted from its upper left corner, and units.
	static Vector2 FromPixels(Vector2 pixel);
	static Vector2 ToPixels(Vector2 point);
};

} // namespace velmora
