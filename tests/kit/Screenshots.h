#pragma once

#include <memory>
#include <string_view>

class Renderer;
class Window;

// Saves the scenes as PNG into the folder that PICTURES names in the environment. Without one it does nothing, and no
// graphics device is opened.
class Screenshots {
public:
	Screenshots();
	~Screenshots();

	void Save(std::string_view name);
	// The screen follows; later pictures have this shape.
	void ResizeWindow(int width, int height);

private:
	std::unique_ptr<Window> window;
	std::unique_ptr<Renderer> renderer;
};
