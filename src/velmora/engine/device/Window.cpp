#include "velmora/engine/device/Window.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <algorithm>
#include <climits>
#include <cstdlib>
#include <dlfcn.h>
#include <stdexcept>
#include <string_view>

namespace velmora {

namespace {

[[noreturn]] void Fail(const char* what) { throw std::runtime_error(std::string(what) + ": " + SDL_GetError()); }

// The graphics driver unloads itself when a window closes, and the leak sanitizer can then no longer tell which of its
// memory was still reachable. So the driver stays loaded.
void KeepGraphicsDriverLoaded() {
#if __has_feature(address_sanitizer)
	constexpr int flags = RTLD_LAZY | RTLD_NODELETE;
	dlopen("libEGL.so.1", flags);
	dlopen("libGLESv2.so.2", flags);
	char folder[PATH_MAX];
	if (void* mesa = dlopen("libEGL_mesa.so.0", flags); mesa && dlinfo(mesa, RTLD_DI_ORIGIN, folder) == 0)
		dlopen((std::string(folder) + "/dri/swrast_dri.so").c_str(), flags);
#endif
}

// A laptop's screen may be lower than the window, whose buttons would then lie beyond its edges.
void FitScreen(int& width, int& height) {
	constexpr int TitleBar = 40;
	SDL_Rect usable;
	if (SDL_GetDisplayUsableBounds(0, &usable) != 0 || height <= usable.h - TitleBar) return;
	width = width * (usable.h - TitleBar) / height;
	height = usable.h - TitleBar;
}

} // namespace

bool Window::HasScreen() { return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY"); }

Window::Window(const std::string& title, int width, int height) {
	KeepGraphicsDriverLoaded();
	if (!HasScreen()) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
	// The click that activates the window counts too. Otherwise whoever returns from another window has to click twice.
	SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
	if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("No screen can be opened");
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
	if (HasScreen()) FitScreen(width, height);
	constexpr auto flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
	window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
	if (window) context = SDL_GL_CreateContext(window);
	if (!context) {
		const std::string reason = SDL_GetError();
		Close();
		throw std::runtime_error("The window needs OpenGL ES 3: " + reason);
	}
	SDL_GL_SetSwapInterval(1);
}

Window::~Window() { Close(); }

void Window::Close() {
	if (context) SDL_GL_DeleteContext(context);
	if (window) SDL_DestroyWindow(window);
	SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

int Window::width() const {
	int width = 0;
	SDL_GL_GetDrawableSize(window, &width, nullptr);
	return width;
}

int Window::height() const {
	int height = 0;
	SDL_GL_GetDrawableSize(window, nullptr, &height);
	return height;
}

void Window::Present() {
	SDL_GL_SwapWindow(window);
	// Without a display nothing limits how far the graphics driver falls behind, and its queued frames would take
	// gigabytes.
	if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") glFinish();
}

void Window::Hide() { SDL_HideWindow(window); }

Picture Window::ReadPixels() const {
	Picture picture{width(), height(), {}};
	const std::size_t row = std::size_t(picture.width) * 4;
	picture.pixels.resize(row * picture.height);
	glPixelStorei(GL_PACK_ALIGNMENT, 1);
	glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
	// OpenGL counts rows from the bottom.
	for (int top = 0, bottom = picture.height - 1; top < bottom; ++top, --bottom) {
		const auto upper = picture.pixels.begin() + top * row;
		std::swap_ranges(upper, upper + row, picture.pixels.begin() + bottom * row);
	}
	return picture;
}

} // namespace velmora
