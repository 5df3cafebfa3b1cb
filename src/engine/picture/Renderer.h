#pragma once

#include "base/events/Disposables.h"
#include "engine/picture/Painter.h"
#include "engine/picture/SceneDrawing.h"
#include "engine/picture/TexturePage.h"

class Loop;
class Window;

// Draws the game into a window through OpenGL ES 3: one program, one texture with all pictures and letters in its
// layers, one call for a whole screen. When to draw and when to present the picture is up to the app.
class Renderer final : private IPageDevice {
public:
	explicit Renderer(Window& window);
	~Renderer();
	Renderer(const Renderer&) = delete;
	Renderer& operator=(const Renderer&) = delete;

	// Joins a running engine: pictures are brought at its update point.
	void Join(Loop& loop);

	// Draws the scenes as they are now, without presenting them.
	void DrawScenes();
	// The same, but waits for every texture that is on the screen: for screenshots.
	void DrawScenesCompletely();
	// What a painter holds, over a cleared screen.
	void Draw(const Painter& painter);

	// Of the last frame.
	int drawCalls() const { return drawCalls_; }
	std::size_t quadCount() const { return painter.quadCount(); }

private:
	void Upload(const AtlasPage& page, int layer, int left, int top) override;
	void UploadArea(const AtlasPage& page, int layer, int left, int top, int width, int height) override;
	unsigned MakeTexture(int layers);
	void MakeRoomFor(int layer);
	void FillIndices(std::size_t quads);
	std::size_t SendVertices(const Painter& painter);

	Window& window;
	Painter painter;
	SceneDrawing scenes;
	Disposables disposables;
	unsigned program = 0;
	int screenPlace = 0; // of the uniform
	unsigned texture = 0;
	int layers = TexturePages::LayerBudget; // more when they are needed
	unsigned layout = 0;
	unsigned vertices = 0;
	unsigned indices = 0;
	std::size_t indexedQuads = 0;
	int drawCalls_ = 0;
};
