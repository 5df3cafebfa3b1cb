#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>

namespace velmora {

struct AtlasPage;

// One atlas page, with its streaming state and its position in the texture array from which everything is drawn.
// Workers may read the state; all else is for the main thread.
struct TexturePage {
	enum class State : std::uint8_t { Absent, Requested, Decoding, Present };

	int side = 0;
	std::function<AtlasPage()> unpack; // runs on a worker
	// Mipmap streaming: the same pictures at half the size, which stands in for the page while they are drawn small. A
	// grid of critters, each with a page of its own, so takes a quarter of the room. Null for most pages.
	std::shared_ptr<TexturePage> half;
	std::atomic<State> state = State::Absent;
	std::uint8_t layer = 0;
	std::uint16_t left = 0;
	std::uint16_t top = 0;
	std::int64_t lastFrame = 0; // when it was last drawn
};

// Uploads pages to the GPU. The renderer implements it.
class IPageDevice {
public:
	virtual void Upload(const AtlasPage& page, int layer, int left, int top) = 0;
	// An area of a page that has a whole layer for itself.
	virtual void UploadArea(const AtlasPage& page, int layer, int left, int top, int width, int height) = 0;

protected:
	~IPageDevice() = default;
};

// Texture streaming: shares out the layers of one texture array among the pages that are drawn now. Workers decode a
// page when a picture of it is first drawn, a few pages at a time, and it is uploaded at the update point, as much as
// one full layer a frame. A page that leaves the screen before its turn is skipped. When all layers are in use, the
// least recently used (LRU) page is evicted; it comes back when needed.
//
// Pictures are the same for every run of the game and the texture belongs to the window, so all this survives a
// restart.
class TexturePages {
public:
	static constexpr int LayerSide = 1024;
	// 5.6 MB each, as many as the busiest screens need in a large window. All are allocated at once: a texture array
	// cannot grow by a layer without being copied, which freezes the game for a quarter of a second where the CPU
	// renders.
	static constexpr int LayerCount = 24;
	// A window in which most pictures are drawn at half their size or less gets by with these.
	static constexpr int SmallLayerCount = 22;
	// Reserved for the glyph atlas.
	static constexpr int GlyphLayer = 0;

	// Marks the page as used, and says whether it is resident. If not, it is requested.
	static bool Use(const std::shared_ptr<TexturePage>& page) {
		page->lastFrame = frame;
		if (page->state == TexturePage::State::Present) return true;
		if (page->state == TexturePage::State::Absent) Fetch(page);
		return false;
	}
	// The page or its half, whichever suits the scale in pixels per texel; else the other, if resident; else null.
	static const TexturePage* UseAtScale(const std::shared_ptr<TexturePage>& page, float scale);
	// A new page with the same pictures at half the size.
	static std::shared_ptr<TexturePage> HalfOf(const TexturePage& page);
	// Reserves another layer for the glyph atlas. Throws when all are in use.
	static int TakeLayer();

	// Uploads decoded pages and starts further decodes. Called once per frame, at the update point.
	static void BringNext();
	// Blocks until every requested page is uploaded: for tools, tests and the end of a loading screen.
	static void BringAll();
	static bool isBusy();
	// Whether what is on the screen exceeds the layers, so that pictures are missing.
	static bool isFull();

	// Evicts the page.
	static void Drop(TexturePage& page);

	// With null (headless), pages are still allocated, but nothing is uploaded. Evicts all pages.
	static void SetDevice(IPageDevice* device, int layerCount = LayerCount);

private:
	static void Fetch(const std::shared_ptr<TexturePage>& page);
	static std::int64_t frame;
};

} // namespace velmora
