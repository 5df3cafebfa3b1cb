#pragma once

#include "velmora/engine/picture/Png.h"

#include <string>

struct SDL_Window;

namespace velmora {

// The window and its OpenGL ES 3 context, which is current on the thread that opened it. Without a display server the
// context renders off-screen, so a screenshot can be taken anywhere. What to draw, and the game's own units, are left
// to the renderer: everything here is in physical pixels.
class Window {
public:
	// Whether there is a display server, so that somebody can see a window.
	static bool HasScreen();

	// Throws a std::runtime_error that says what is missing.
	Window(const std::string& title, int width, int height);
	~Window();
	Window(const Window&) = delete;
	Window& operator=(const Window&) = delete;

	// The drawable size, which changes when the player resizes the window.
	int width() const;
	int height() const;

	// Swaps the buffers and waits for vsync.
	void Present();
	void Hide();
	// What was drawn since the last Present.
	Picture ReadPixels() const;

private:
	void Close();

	SDL_Window* window = nullptr;
	void* context = nullptr;
};

} // namespace velmora
