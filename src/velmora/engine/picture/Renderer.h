#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/picture/SceneDrawing.h"
#include "velmora/engine/picture/TexturePage.h"

namespace velmora {

class Loop;
class Window;

// Draws the game into a window through OpenGL ES 3: one shader program, one texture array with all sprites and glyphs,
// and one draw call for the whole screen. When to draw and when to present is up to the app.
class Renderer final : private IPageDevice {
public:
	explicit Renderer(Window& window);
	~Renderer();
	Renderer(const Renderer&) = delete;
	Renderer& operator=(const Renderer&) = delete;

	// Inserts its systems into the frame loop: following the window's size, and uploading textures at the update point.
	void Join(Loop& loop);

	// Draws the scenes as they are now, without presenting them.
	void DrawScenes();
	// The same, but waits for every texture that is on the screen: for screenshots.
	void DrawScenesCompletely();
	// Clears the screen and draws a painter's batch.
	void Draw(const Painter& painter);

	// Of the last frame.
	int drawCalls() const { return drawCalls_; }
	std::size_t quadCount() const { return painter.quadCount(); }

private:
	void Upload(const AtlasPage& page, int layer, int left, int top) override;
	void UploadArea(const AtlasPage& page, int layer, int left, int top, int width, int height) override;
	void FitTexture();
	void MakeTexture();
	void FillIndices(std::size_t quads);
	std::size_t SendVertices(const Painter& painter);

	Window& window;
	Painter painter;
	SceneDrawing scenes;
	Disposables disposables;
	unsigned program = 0;
	int screenUniform = 0; // uniform location
	unsigned texture = 0;
	int layerCount = 0; // of the texture
	unsigned layout = 0;
	unsigned vertices = 0;
	unsigned indices = 0;
	std::size_t indexedQuads = 0;
	int drawCalls_ = 0;
};

} // namespace velmora
