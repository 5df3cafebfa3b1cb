/*
 * Turns addresses and run-time pictures into sprites, whose copies share one SpriteSource. Named
 * sprites come from AtlasCache, through Find, the descriptor's readers or the asset loader, which
 * differ in how they treat an unknown address. Of instead cuts a picture into a linked list of
 * tiles, each with a page of its own, whose pixels PageOf makes only when the page is unpacked.
 * Release marks the shared source, so all copies turn false at once, and drops the pages of the
 * whole list.
 */
#include "velmora/engine/picture/Sprite.h"

#include "velmora/base/Exception.h"
#include "velmora/base/json/Json.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/picture/AtlasCache.h"
#include "velmora/engine/picture/Png.h"
#include "velmora/engine/picture/SpriteSource.h"

#include <algorithm>
#include <bit>

namespace velmora {

namespace {

constexpr int SmallestSide = 256;

// Around a picture on its page, so that neither neighbours nor mipmaps blend foreign colours into its edges.
constexpr int Margin = 4;

// Larger pictures are cut into tiles. Pages of 1024 pixels would waste more room than these.
constexpr int LargestTile = 512 - 2 * Margin;

// The tile of the picture at this place. Beyond the tile the page goes on with the rest of the picture, and beyond the
// picture with its outermost pixels.
AtlasPage PageOf(const Picture& picture, int left, int top, int side) {
	AtlasPage page;
	page.side = side;
	page.pixels.resize(page.LevelOffset(AtlasPage::LevelCount));
	std::uint8_t* to = page.pixels.data();
	for (int y = top - Margin; y < top - Margin + side; ++y) {
		const std::size_t row = static_cast<std::size_t>(std::clamp(y, 0, picture.height - 1)) * picture.width;
		for (int x = left - Margin; x < left - Margin + side; ++x, to += 4) {
			const std::uint8_t* from = &picture.pixels[(row + std::clamp(x, 0, picture.width - 1)) * 4];
			// Colours are premultiplied by alpha, and the 127 makes the division round to nearest:
			// 200 at alpha 128 gives 25727 / 255 = 100.
			for (int part = 0; part < 3; ++part)
				to[part] = static_cast<std::uint8_t>((from[part] * from[3] + 127) / 255);
			to[3] = from[3];
		}
	}
	page.FillSmallerLevels();
	return page;
}

std::shared_ptr<SpriteSource> TileOf(const std::shared_ptr<const Picture>& picture, int left, int top) {
	const int width = std::min(LargestTile, picture->width - left);
	const int height = std::min(LargestTile, picture->height - top);
	const auto neededSide = static_cast<unsigned>(std::max(width, height) + 2 * Margin);
	// The side of a page is a power of two: a tile of 200 x 100 needs 208 and gets 256, one of 300
	// x 100 needs 308 and gets 512.
	const int side = std::max<int>(SmallestSide, static_cast<int>(std::bit_ceil(neededSide)));

	auto tile = std::make_shared<SpriteSource>();
	tile->isPageOwner = true;
	tile->page = std::make_shared<TexturePage>();
	tile->page->side = side;
	// The picture stays in memory, because there is no file to reload it from after an eviction.
	tile->page->unpack = [picture, left, top, side] { return PageOf(*picture, left, top, side); };
	AtlasRegion& region = tile->picture;
	region.left = region.top = Margin;
	region.width = static_cast<std::uint16_t>(width);
	region.height = static_cast<std::uint16_t>(height);
	// The trim places this tile within the whole, whose full size is repeated in each tile, so the
	// first tile alone can answer for width and height.
	region.trimLeft = static_cast<std::int16_t>(left);
	region.trimTop = static_cast<std::int16_t>(top);
	region.fullWidth = static_cast<std::uint16_t>(picture->width);
	region.fullHeight = static_cast<std::uint16_t>(picture->height);
	return tile;
}

bool ReadSprite(void* value, std::string_view address) {
	*static_cast<Sprite*>(value) = Sprite(address.empty() ? nullptr : AtlasCache::FindSprite(address));
	// A null sprite counts as success only for an empty address.
	return address.empty() || *static_cast<Sprite*>(value);
}

// Data may come from a server that knows pictures which this version lacks.
bool ReadSpriteLeniently(void* value, const JsonValue& json) {
	const bool isNamed = json.IsText() && !json.AsText().empty();
	*static_cast<Sprite*>(value) = isNamed ? Sprite::Find(json.AsText()) : Sprite();
	return json.IsText() || json.IsNull();
}

std::string WriteSprite(const void* value) { return static_cast<const Sprite*>(value)->address(); }

} // namespace

constinit const TypeDescriptor DescriptorOf<Sprite>::descriptor = [] {
	TypeDescriptor made = CustomDescriptor<Sprite>(&ReadSprite, &WriteSprite, "the address of a picture");
	made.readJson = &ReadSpriteLeniently;
	return made;
}();

Sprite Sprite::Find(std::string_view address) {
	auto source = AtlasCache::FindSprite(address);
	if (!source) Log::Warning("There is no picture " + std::string(address));
	return Sprite(std::move(source));
}

Sprite Sprite::Of(Picture picture) { return Of(std::make_shared<const Picture>(std::move(picture))); }

Sprite Sprite::Of(const std::shared_ptr<const Picture>& picture) {
	const bool isTiled = std::max(picture->width, picture->height) > LargestTile;
	std::shared_ptr<SpriteSource> first;
	for (int top = 0; top < picture->height; top += LargestTile) {
		for (int left = 0; left < picture->width; left += LargestTile) {
			auto tile = TileOf(picture, left, top);
			// Only the 512-pixel pages of a cut picture get a half; a picture that fits one tile
			// has none, even on such a page.
			if (isTiled && tile->page->side > SmallestSide) tile->page->half = TexturePages::HalfOf(*tile->page);
			// Each tile goes to the head of the list, so the sprite's source ends up as the bottom
			// right one. A picture without pixels leaves it null.
			tile->nextTile = std::exchange(first, tile);
		}
	}
	return Sprite(std::move(first));
}

Sprite::operator bool() const { return source_ && !source_->released; }

void Sprite::Release() {
	// A sprite from an atlas has no page of its own, so for it this does nothing.
	if (!source_ || !source_->isPageOwner) return;
	source_->released = true;
	for (const SpriteSource* tile = source_.get(); tile; tile = tile->nextTile.get()) tile->DropPage();
}

const std::string& Sprite::address() const {
	static const std::string none;
	return source_ ? source_->address : none;
}

float Sprite::width() const { return source_ ? source_->width() : 0; }

float Sprite::height() const { return source_ ? source_->height() : 0; }

Vector2 Sprite::pivot() const {
	return source_ ? Vector2{source_->picture.pivotX, source_->picture.pivotY} : Vector2{0.5f, 0.5f};
}

bool Sprite::IsOpaque(Vector2 share) const {
	if (!source_ || source_->picture.opaque.empty()) return true;
	const AtlasRegion& picture = source_->picture;
	// The share counts up from the bottom, the mask's rows down from the top: at a height of 100,
	// share.y = 0.25 asks for row 75.
	return picture.IsOpaque(static_cast<int>(std::floor(share.x * static_cast<float>(picture.fullWidth))),
		static_cast<int>(std::floor((1 - share.y) * static_cast<float>(picture.fullHeight))));
}

std::shared_ptr<const Sprite> AssetLoader<Sprite>::Load(const std::string& address) {
	// Unlike in Find, a missing picture is an exception here, not a warning and an empty sprite.
	auto source = AtlasCache::FindSprite(address);
	if (!source) throw FileNotFoundException("There is no picture " + address);
	return std::make_shared<Sprite>(std::move(source));
}

} // namespace velmora
