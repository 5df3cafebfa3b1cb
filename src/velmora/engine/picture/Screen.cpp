#include "velmora/engine/picture/Screen.h"

#include <algorithm>
#include <atomic>

namespace velmora {

namespace {

// The viewport. It belongs to the window, so it outlives a restart of the game.
struct View {
	float height = Screen::LowestHeight;
	float scale = 1;    // pixels per unit
	float left = 0;     // the screen's lower left corner, in pixels from that of the window
	float bottom = 0;
	int windowHeight = static_cast<int>(Screen::LowestHeight);
	Rect visible{0, 0, Screen::Width, Screen::LowestHeight};
};

View view;
std::atomic<float> heightForAll = Screen::LowestHeight;

} // namespace

float Screen::height() { return heightForAll; }

Rect Screen::visible() { return view.visible; }

float Screen::pixelsPerUnit() { return view.scale; }

void Screen::Fit(int windowWidth, int windowHeight) {
	const auto width = static_cast<float>(std::max(windowWidth, 1));
	const auto height = static_cast<float>(std::max(windowHeight, 1));
	view.height = std::clamp(height / width * Width, LowestHeight, GreatestHeight);
	view.scale = std::min(width / Width, height / view.height);
	view.left = (width - Width * view.scale) / 2;
	view.bottom = (height - view.height * view.scale) / 2;
	view.windowHeight = windowHeight;
	const float beyond = view.left / view.scale;
	view.visible = {-beyond, 0, Width + 2 * beyond, view.height};
	heightForAll = view.height;
}

Vector2 Screen::FromPixels(Vector2 pixel) {
	return {(pixel.x - view.left) / view.scale,
		(static_cast<float>(view.windowHeight) - pixel.y - view.bottom) / view.scale};
}

Vector2 Screen::ToPixels(Vector2 point) {
	return {
		point.x * view.scale + view.left, static_cast<float>(view.windowHeight) - point.y * view.scale - view.bottom};
}

} // namespace velmora
