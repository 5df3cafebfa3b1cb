#pragma once

#include "engine/math/Rect.h"

// The game's screen: 1080 units wide whatever the window, 1920 to 2520 high by the window's shape, origin at the bottom
// left. Still taller windows keep bars above and below; a wider one shows the screen as a column in its middle, and
// what is drawn beyond the column's sides shows too. Only drawing, input and screen capture know real pixels.
//
// Sizes may be read from any thread. Without a window the screen has the size of the reference.
class Screen {
public:
	static constexpr float Width = 1080;
	static constexpr float LowestHeight = 1920;
	static constexpr float GreatestHeight = 2520;

	static float width() { return Width; }
	static float height();
	// The part of the window that can be drawn on, in units: it begins left of 0 in a wide window.
	static Rect visible();

	// Follows the window. Sizes are real pixels.
	static void Fit(int windowWidth, int windowHeight);
	static float pixelsPerUnit();
	// Between the window's pixels, counted from its upper left corner, and units.
	static Vector2 FromPixels(Vector2 pixel);
	static Vector2 ToPixels(Vector2 point);
};
