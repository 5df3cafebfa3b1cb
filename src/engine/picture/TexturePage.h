#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>

struct AtlasPage;

// A page of pictures on its way into the texture from which everything is drawn, and its place there. Workers may ask
// for its state; all else is for the main thread.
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
	std::int64_t lastFrame = 0; // in which it was drawn
};

// What the graphics device does for pages.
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
// one full layer a frame. A page that leaves the screen before its turn is skipped. When the budget is used up, the
// least recently used (LRU) page is evicted; it comes back when needed.
//
// Pictures are the same for every run of the game and the texture belongs to the window, so all this survives a
// restart.
class TexturePages {
public:
	static constexpr int LayerSide = 1024;
	// More layers than the budget are used only while a single screen needs them.
	static constexpr int LayerBudget = 12;
	static constexpr int LayerCount = 24;
	// Belongs to the letters from the start.
	static constexpr int LetterLayer = 0;

	// Whether it can be drawn now. If not, it is fetched.
	static bool Use(const std::shared_ptr<TexturePage>& page) {
		page->lastFrame = frame;
		if (page->state == TexturePage::State::Present) return true;
		if (page->state == TexturePage::State::Absent) Fetch(page);
		return false;
	}
	// The page or its half, whichever suits the scale in pixels per texel, or else is there. Null when neither is.
	static const TexturePage* UseAtScale(const std::shared_ptr<TexturePage>& page, float scale);
	// One more layer for letters. Throws when all are in use.
	static int TakeLayer();

	// A step of the update point.
	static void BringNext();
	// Brings every page that was asked for, and waits for them: for tools, tests and the end of a loading screen.
	static void BringAll();
	static bool isBusy();

	// Gives its room back.
	static void Drop(TexturePage& page);

	// Null when there is none: pages then get their places, but nothing is uploaded.
	static void SetDevice(IPageDevice* device);

private:
	static void Fetch(const std::shared_ptr<TexturePage>& page);
	static std::int64_t frame;
};
