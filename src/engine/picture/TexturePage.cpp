/*
 * Moves pictures into the layers of the texture and takes room back from pages not drawn lately.
 * Unpacked pages wait in a queue behind a lock until BringNext, on the main thread, finds each a
 * place and uploads it. Places are bits in one mask for each layer, set by FindRoom and cleared by
 * Drop; a layer of letters is taken in the same way.
 */
#include "engine/picture/TexturePage.h"

#include "base/Exception.h"
#include "engine/Log.h"
#include "engine/picture/AtlasFile.h"
#include "engine/tasks/WorkerPool.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>

namespace {

// The smallest pages take one cell of a layer, others a square of 4 or 16.
constexpr int CellSide = 256;
static_assert(TexturePages::LayerSide == AtlasFile::LargestSide);
constexpr int CellsAcross = TexturePages::LayerSide / CellSide;

// Pages drawn that recently are still on the screen.
constexpr std::int64_t FreshFrames = 2;

struct Unpacked {
	std::shared_ptr<TexturePage> page;
	AtlasPage pixels;
};

// The lock guards the queue and the count of work underway, which workers change. The masks and
// the list of present pages have none and must stay on the main thread.
struct Store {
	std::uint16_t taken[TexturePages::LayerCount] = {0xFFFF}; // one bit for each cell; the letters' layer is full
	std::vector<std::shared_ptr<TexturePage>> present;
	std::atomic<IPageDevice*> device = nullptr;

	std::mutex lock;
	std::condition_variable arrived;
	std::deque<Unpacked> waiting;
	int underway = 0;
};

Store& TheStore() {
	static auto* store = new Store;
	return *store;
}

// Bits go row by row, four to a row: side 512 at left 512 and top 0 covers columns 2 and 3 of rows
// 0 and 1, so bits 2, 3, 6 and 7, or 0x00CC.
std::uint16_t CellsOf(int side, int left, int top) {
	std::uint16_t cells = 0;
	for (int y = top / CellSide; y < (top + side) / CellSide; ++y)
		for (int x = left / CellSide; x < (left + side) / CellSide; ++x) cells |= 1 << (y * CellsAcross + x);
	return cells;
}

// Small pages fill up layers that are in use before they begin a new one.
bool FindRoom(TexturePage& page) {
	auto& store = TheStore();
	for (const bool mayBegin : {false, true}) {
		for (int layer = 0; layer < TexturePages::LayerCount; ++layer) {
			if (!mayBegin && !store.taken[layer]) continue;
			for (int top = 0; top < TexturePages::LayerSide; top += page.side) {
				for (int left = 0; left < TexturePages::LayerSide; left += page.side) {
					const auto cells = CellsOf(page.side, left, top);
					if (store.taken[layer] & cells) continue;
					store.taken[layer] |= cells;
					page.layer = static_cast<std::uint8_t>(layer);
					page.left = static_cast<std::uint16_t>(left);
					page.top = static_cast<std::uint16_t>(top);
					return true;
				}
			}
		}
	}
	return false;
}

// In frame 100 a page last drawn in frame 98 stays, and one from 97 may go. False when even the
// oldest is too fresh or none is present.
bool DropOldest(std::int64_t frame) {
	auto& present = TheStore().present;
	const auto oldest = std::ranges::min_element(present, {}, [](const auto& page) { return page->lastFrame; });
	if (oldest == present.end() || (*oldest)->lastFrame >= frame - FreshFrames) return false;
	// Drop takes the page off the list, which may hold its last reference; the copy keeps it alive
	// until Drop returns.
	TexturePages::Drop(*std::shared_ptr<TexturePage>(*oldest));
	return true;
}

bool Upload(const Unpacked& unpacked, std::int64_t frame) {
	auto& page = *unpacked.page;
	// One dropped page may free too few cells, so this goes on until the page fits or none is old
	// enough to go.
	while (!FindRoom(page))
		if (!DropOldest(frame)) return false;
	auto& store = TheStore();
	if (IPageDevice* device = store.device) device->Upload(unpacked.pixels, page.layer, page.left, page.top);
	page.state = TexturePage::State::Present;
	store.present.push_back(unpacked.page);
	return true;
}

void Bring(std::shared_ptr<TexturePage> page, AtlasPage pixels) {
	const std::lock_guard guard(TheStore().lock);
	TheStore().waiting.push_back({std::move(page), std::move(pixels)});
	TheStore().arrived.notify_all();
}

void Unpack(const std::shared_ptr<TexturePage>& page) {
	try {
		Bring(page, page->unpack());
	} catch (...) {
		// It stays "unpacking", so that a damaged file is not read again in every frame.
		Log::Exception(std::current_exception(), "Unpacking pictures");
	}
	// Counted down only once the page is in the queue, or isBusy could say no in between. A
	// failure gets here too, so BringAll does not wait for ever.
	const std::lock_guard guard(TheStore().lock);
	--TheStore().underway;
	TheStore().arrived.notify_all();
}

} // namespace

std::int64_t TexturePages::frame = 0;

void TexturePages::Fetch(const std::shared_ptr<TexturePage>& page) {
	page->state = TexturePage::State::Unpacking;
	{
		const std::lock_guard guard(TheStore().lock);
		++TheStore().underway;
	}
	WorkerPool::Start([page] { Unpack(page); });
}

void TexturePages::Prepare(const std::shared_ptr<TexturePage>& page) {
	if (TheStore().device && page->state == TexturePage::State::Absent) Bring(page, page->unpack());
}

void TexturePages::BringNext() {
	++frame;
	auto& store = TheStore();
	for (int area = 0; area < LayerSide * LayerSide;) {
		Unpacked next;
		{
			const std::lock_guard guard(store.lock);
			if (store.waiting.empty()) return;
			next = std::move(store.waiting.front());
			store.waiting.pop_front();
		}
		// A page can wait twice, from Prepare and from Fetch. A second upload would give it a new
		// place and leave the old cells taken.
		if (next.page->state == TexturePage::State::Present) continue;
		if (!Upload(next, frame)) {
			// Everything is on the screen at once. Something will leave it.
			Bring(std::move(next.page), std::move(next.pixels));
			return;
		}
		area += next.page->side * next.page->side;
	}
}

bool TexturePages::isBusy() {
	const std::lock_guard guard(TheStore().lock);
	return TheStore().underway > 0 || !TheStore().waiting.empty();
}

void TexturePages::BringAll() {
	auto& store = TheStore();
	while (isBusy()) {
		std::size_t before = 0;
		{
			std::unique_lock guard(store.lock);
			// A failed worker adds nothing to the queue, so the end of the last one must end this
			// wait too.
			store.arrived.wait(guard, [&] { return !store.waiting.empty() || store.underway == 0; });
			before = store.waiting.size();
		}
		BringNext();
		const std::lock_guard guard(store.lock);
		if (store.underway == 0 && before > 0 && store.waiting.size() == before) return;
	}
}

// The page here serves only the search. It never joins the present ones, so DropOldest cannot take
// the layer away.
int TexturePages::TakeLayer() {
	TexturePage page;
	page.side = LayerSide;
	while (!FindRoom(page))
		if (!DropOldest(frame)) throw InvalidOperationException("The screen has no room for more letters");
	return page.layer;
}

// Only a present page owns cells; clearing them for another could free a place that is in use.
void TexturePages::Drop(TexturePage& page) {
	if (page.state != TexturePage::State::Present) return;
	auto& store = TheStore();
	page.state = TexturePage::State::Absent;
	store.taken[page.layer] &= static_cast<std::uint16_t>(~CellsOf(page.side, page.left, page.top));
	std::erase_if(store.present, [&](const auto& each) { return each.get() == &page; });
}

// Walks a copy of the list, since Drop removes entries from it. Layers taken for letters are not
// listed and stay taken.
void TexturePages::SetDevice(IPageDevice* device) {
	auto& store = TheStore();
	store.device = device;
	// What a former device held has gone with it.
	for (const auto& page : std::vector(store.present)) Drop(*page);
}
