#include "kit/Screenshots.h"

#include "velmora/engine/device/Window.h"
#include "velmora/engine/picture/Renderer.h"
#include "velmora/engine/picture/Screen.h"

#include <cstdlib>
#include <filesystem>

namespace {

constexpr float PixelsPerUnit = 2.0f / 3;

} // namespace

Screenshots::Screenshots() = default;

Screenshots::~Screenshots() = default;

void Screenshots::ResizeWindow(int width, int height) {
	renderer.reset();
	window.reset();
	Screen::Fit(width, height);
}

void Screenshots::Save(std::string_view name) {
	const char* folder = std::getenv("PICTURES");
	if (!folder || !*folder) return;
	if (!window) {
		const auto pixels = [](float units) { return static_cast<int>(std::lround(units * PixelsPerUnit)); };
		window = std::make_unique<Window>("Test", pixels(Screen::visible().width), pixels(Screen::visible().height));
		renderer = std::make_unique<Renderer>(*window);
	}
	renderer->DrawScenesCompletely();
	std::filesystem::create_directories(folder);
	Png::Write(std::string(folder) + "/" + std::string(name) + ".png", window->ReadPixels());
}
