/*
 * Streams pages into the layers of a texture array. A page goes from Absent to Requested in Fetch,
 * to Decoding when DecodeRequested finds a worker, and to Present when UploadDecoded finds room
 * for it; Drop, or leaving the screen while queued, makes it Absent again. Workers only run unpack
 * and hand the pixels over through Bring, while requests, layers and eviction belong to the main
 * thread. Use stamps pages with the frame counter, and the stamp decides which may be skipped or
 * evicted.
 */
#include "velmora/engine/picture/TexturePage.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/picture/AtlasFile.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>

namespace velmora {

namespace {

// The smallest pages take one cell of a layer, others a square of 4 or 16.
constexpr int CellSide = 256;
static_assert(TexturePages::LayerSide == AtlasFile::LargestSide);
constexpr int CellsAcross = TexturePages::LayerSide / CellSide;

// Pages drawn that recently are still on the screen.
constexpr std::int64_t FreshFrames = 2;

// Decoded pages take megabytes each until they are uploaded.
constexpr std::size_t MostInFlight = 4;

struct Unpacked {
	std::shared_ptr<TexturePage> page;
	AtlasPage pixels;
};

struct Store {
	std::uint16_t taken[TexturePages::LayerCount] = {0xFFFF}; // one bit per cell; the glyph layer is taken
	std::vector<std::shared_ptr<TexturePage>> present;
	std::deque<std::shared_ptr<TexturePage>> requested;
	IPageDevice* device = nullptr;
	bool isFull = false; // a decoded page waits in vain
	int layerCount = TexturePages::LayerCount;

	// Guards waiting and underway, which workers change; the other data is used without it, on the
	// main thread.
	std::mutex lock;
	std::condition_variable arrived;
	std::deque<Unpacked> waiting;
	std::size_t underway = 0;
};

Store& TheStore() {
	static auto* store = new Store;
	return *store;
}

std::uint16_t CellsOf(int side, int left, int top) {
	std::uint16_t cells = 0;
	// Bits run row by row, four to a row: a side of 512 at left 512, top 0 covers cells 2, 3, 6
	// and 7, or 0xCC.
	for (int y = top / CellSide; y < (top + side) / CellSide; ++y)
		for (int x = left / CellSide; x < (left + side) / CellSide; ++x) cells |= 1 << (y * CellsAcross + x);
	return cells;
}

// Small pages fill up layers that are in use before they begin a new one.
bool FindRoom(TexturePage& page) {
	auto& store = TheStore();
	for (const bool mayBegin : {false, true}) {
		for (int layer = 0; layer < store.layerCount; ++layer) {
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

bool IsOnScreen(const TexturePage& page, std::int64_t frame) { return page.lastFrame >= frame - FreshFrames; }

bool DropOldest(std::int64_t frame) {
	auto& present = TheStore().present;
	const auto oldest = std::ranges::min_element(present, {}, [](const auto& page) { return page->lastFrame; });
	if (oldest == present.end() || IsOnScreen(**oldest, frame)) return false;
	// The copy keeps the page alive while Drop erases its entry from present, which may hold the
	// last reference.
	TexturePages::Drop(*std::shared_ptr<TexturePage>(*oldest));
	return true;
}

bool MakeRoom(TexturePage& page, std::int64_t frame) {
	// One eviction may not free a large enough square, so the oldest pages go one by one until the
	// page fits or none may go.
	while (!FindRoom(page))
		if (!DropOldest(frame)) return false;
	return true;
}

bool Upload(const Unpacked& unpacked, std::int64_t frame) {
	auto& page = *unpacked.page;
	if (!MakeRoom(page, frame)) return false;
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
		// It stays "decoding", so that a damaged file is not read again in every frame.
		Log::Exception(std::current_exception(), "Unpacking pictures");
	}
	// The count falls only after Bring: in between, the page counts twice rather than not at all,
	// so isBusy cannot miss it.
	const std::lock_guard guard(TheStore().lock);
	--TheStore().underway;
	TheStore().arrived.notify_all();
}

bool TakeWorker() {
	auto& store = TheStore();
	const std::lock_guard guard(store.lock);
	if (store.underway + store.waiting.size() >= MostInFlight) return false;
	++store.underway;
	return true;
}

void DecodeRequested(std::int64_t frame) {
	auto& requested = TheStore().requested;
	for (; !requested.empty(); requested.pop_front()) {
		const std::shared_ptr<TexturePage>& page = requested.front();
		if (!IsOnScreen(*page, frame)) {
			page->state = TexturePage::State::Absent;
			continue;
		}
		if (!TakeWorker()) return;
		page->state = TexturePage::State::Decoding;
		WorkerPool::Start([page] { Unpack(page); });
	}
}

// False when the screen holds more than fits; something will leave it.
bool UploadDecoded(std::int64_t frame) {
	auto& store = TheStore();
	// Four pages of 512 or sixteen of 256 use up the frame's share. It is tested before each
	// upload, so the last page may exceed it.
	for (int area = 0; area < TexturePages::LayerSide * TexturePages::LayerSide;) {
		Unpacked next;
		{
			const std::lock_guard guard(store.lock);
			if (store.waiting.empty()) {
				store.isFull = false;
				break;
			}
			next = std::move(store.waiting.front());
			store.waiting.pop_front();
		}
		if (!IsOnScreen(*next.page, frame)) {
			next.page->state = TexturePage::State::Absent;
		} else if (Upload(next, frame)) {
			area += next.page->side * next.page->side;
		} else {
			// The pixels are kept for another try, at the back of the queue, so that a page behind
			// this one is tried first next time.
			Bring(std::move(next.page), std::move(next.pixels));
			if (!std::exchange(store.isFull, true))
				Log::Warning("Some pictures are missing, because those on the screen exceed the texture memory");
			return false;
		}
	}
	return true;
}

} // namespace

std::int64_t TexturePages::frame = 0;

void TexturePages::Fetch(const std::shared_ptr<TexturePage>& page) {
	page->state = TexturePage::State::Requested;
	TheStore().requested.push_back(page);
	DecodeRequested(frame);
}

const TexturePage* TexturePages::UseAtScale(const std::shared_ptr<TexturePage>& page, float scale) {
	// Up to this scale the GPU would sample the smaller level anyway.
	const bool isSmall = page->half && scale <= 0.5f;
	const auto& wanted = isSmall ? page->half : page;
	const auto& other = isSmall ? page : page->half;
	// Only the wanted page is ever requested; the other fills in if it is already resident, and
	// using it keeps it from eviction.
	if (Use(wanted)) return wanted.get();
	return other && other->state == TexturePage::State::Present && Use(other) ? other.get() : nullptr;
}

std::shared_ptr<TexturePage> TexturePages::HalfOf(const TexturePage& page) {
	auto half = std::make_shared<TexturePage>();
	half->side = page.side / 2;
	half->unpack = [unpack = page.unpack] {
		AtlasPage whole = unpack();
		AtlasPage smaller;
		smaller.side = whole.side / 2;
		smaller.pixels.resize(smaller.LevelOffset(AtlasPage::LevelCount));
		// Level 1 of the whole is the picture at half size, and so has just the bytes of the
		// smaller page's level 0.
		std::copy_n(whole.Level(1), smaller.LevelOffset(1), smaller.Level(0));
		smaller.FillSmallerLevels();
		return smaller;
	};
	return half;
}

void TexturePages::BringNext() {
	++frame;
	// Uploads come first, since each frees a place among those in flight for a new decode.
	UploadDecoded(frame);
	DecodeRequested(frame);
}

bool TexturePages::isFull() { return TheStore().isFull; }

bool TexturePages::isBusy() {
	const std::lock_guard guard(TheStore().lock);
	return !TheStore().requested.empty() || TheStore().underway > 0 || !TheStore().waiting.empty();
}

void TexturePages::BringAll() {
	// The frame stands still in this loop, so waiting makes no page stale. A full screen ends the
	// loop too, or it would go on forever.
	auto& store = TheStore();
	do {
		DecodeRequested(frame);
		// The guard must end with the loop's body, because UploadDecoded and isBusy take the same
		// lock.
		std::unique_lock guard(store.lock);
		store.arrived.wait(guard, [&] { return !store.waiting.empty() || store.underway == 0; });
	} while (UploadDecoded(frame) && isBusy());
	++frame;
}

int TexturePages::TakeLayer() {
	TexturePage page;
	page.side = LayerSide;
	// A full side needs a layer without a taken cell. This page never enters present, so
	// DropOldest cannot take the layer back.
	if (!MakeRoom(page, frame)) throw InvalidOperationException("The screen has no room for more letters");
	return page.layer;
}

void TexturePages::Drop(TexturePage& page) {
	if (page.state != TexturePage::State::Present) return;
	auto& store = TheStore();
	page.state = TexturePage::State::Absent;
	store.taken[page.layer] &= static_cast<std::uint16_t>(~CellsOf(page.side, page.left, page.top));
	std::erase_if(store.present, [&](const auto& each) { return each.get() == &page; });
}

// Evicts only what is in present; layers from TakeLayer stay taken.
void TexturePages::SetDevice(IPageDevice* device, int layerCount) {
	auto& store = TheStore();
	store.device = device;
	store.layerCount = layerCount;
	// The previous device's textures are gone.
	for (const auto& page : std::vector(store.present)) Drop(*page);
}

} // namespace velmora
