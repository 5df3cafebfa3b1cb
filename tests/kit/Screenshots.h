#pragma once

#include <memory>
#include <string_view>

namespace velmora {
class Renderer;
class Window;
} // namespace velmora

// Saves pictures of the scene as PNG files in the folder given by the environment variable PICTURES. If that is not
// set, it does nothing and needs no graphics device.
class Screenshots {
public:
	Screenshots();
	~Screenshots();

	void Save(std::string_view name);
	// Also changes the size of the screen, and so of later pictures.
	void ResizeWindow(int width, int height);

private:
	std::unique_ptr<Window> window;
	std::unique_ptr<Renderer> renderer;
};
