/*
 * Makes sprites in two ways: by address from the atlas cache, or from pixels given at run time,
 * which get a texture page of their own. Either way a sprite is a handle on a shared SpriteSource,
 * from which its size, pivot and address are read; an empty sprite answers with defaults. A name
 * that is not found is treated differently by each entrance: Find warns and returns an empty
 * sprite, the asset loader throws, and the text reader reports failure.
 */
#include "engine/picture/Sprite.h"

#include "base/Exception.h"
#include "base/json/Json.h"
#include "engine/Log.h"
#include "engine/picture/AtlasCache.h"
#include "engine/picture/Png.h"
#include "engine/picture/SpriteSource.h"

#include <algorithm>
#include <bit>

namespace velmora {

namespace {

// Small pictures still get a page of this side.
constexpr int SmallestSide = 256;

// Padding around a picture on its own page, so that its neighbours do not bleed into the mipmaps.
constexpr int Margin = 4;

// Each new pixel is the rounded mean of a square of four. An odd last row or column is dropped, so
// 5 by 3 becomes 2 by 1. The inner loop counts bytes: x = 5 is part 1 of new pixel 1, read from
// byte 8 + 1 of the old row.
Picture Halved(const Picture& picture) {
	Picture half{picture.width / 2, picture.height / 2, {}};
	half.pixels.resize(static_cast<std::size_t>(half.width) * half.height * 4);
	for (int y = 0; y < half.height; ++y) {
		for (int x = 0; x < half.width * 4; ++x) {
			const std::size_t row = static_cast<std::size_t>(picture.width) * 4;
			const std::uint8_t* from = &picture.pixels[static_cast<std::size_t>(y) * 2 * row + (x / 4) * 8 + x % 4];
			half.pixels[static_cast<std::size_t>(y) * half.width * 4 + x] = static_cast<std::uint8_t>(
				(from[0] + from[4] + from[row] + from[row + 4] + 2) / 4);
		}
	}
	return half;
}

// The side must hold the picture and the margin on both edges, as nothing is checked here.
// Resizing fills the page with zeros, so the margin stays transparent. Colours are multiplied by
// their alpha and rounded: 200 at alpha 128 becomes 100.
AtlasPage PageOf(const Picture& picture, int side) {
	AtlasPage page;
	page.side = side;
	page.pixels.resize(page.LevelOffset(AtlasPage::LevelCount));
	for (int y = 0; y < picture.height; ++y) {
		const std::uint8_t* from = &picture.pixels[static_cast<std::size_t>(y) * picture.width * 4];
		std::uint8_t* to = page.Level(0) + (static_cast<std::size_t>(y + Margin) * side + Margin) * 4;
		for (int x = 0; x < picture.width; ++x, from += 4, to += 4) {
			for (int part = 0; part < 3; ++part)
				to[part] = static_cast<std::uint8_t>((from[part] * from[3] + 127) / 255);
			to[3] = from[3];
		}
	}
	page.FillSmallerLevels();
	return page;
}

bool ReadSprite(void* value, std::string_view address) {
	*static_cast<Sprite*>(value) = Sprite(address.empty() ? nullptr : AtlasCache::FindSprite(address));
	// No address is a valid "no picture"; an unknown one fails, and leaves the value empty.
	return address.empty() || *static_cast<Sprite*>(value);
}

// Data may come from a server that knows pictures which this version lacks.
bool ReadSpriteLeniently(void* value, const JsonValue& json) {
	const bool isNamed = json.IsText() && !json.AsText().empty();
	*static_cast<Sprite*>(value) = isNamed ? Sprite::Find(json.AsText()) : Sprite();
	// An unknown name passes with a warning and gives an empty sprite; only JSON that is neither
	// text nor null is refused.
	return json.IsText() || json.IsNull();
}

std::string WriteSprite(const void* value) { return static_cast<const Sprite*>(value)->address(); }

} // namespace

// Built at compile time, so it is ready before the start-up code of any other file can ask for it.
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

Sprite Sprite::Of(const Picture& picture) {
	if (picture.width < 1 || picture.height < 1) return {};
	const int longest = std::max(picture.width, picture.height) + 2 * Margin;
	// Halves until picture and margins fit a layer; the sprite then reports the reduced size.
	if (longest > TexturePages::LayerSide) return Of(Halved(picture));
	// The next power of two: 300 by 200 needs 308 and gets 512, while 248 needs exactly 256.
	const int side = std::max<int>(SmallestSide, static_cast<int>(std::bit_ceil(static_cast<unsigned>(longest))));

	auto source = std::make_shared<SpriteSource>();
	source->isPageOwner = true;
	source->page = std::make_shared<TexturePage>();
	source->page->side = side;
	// The pixels stay in memory, because there is no file to reload them from after an eviction.
	source->page->unpack = [pixels = PageOf(picture, side)] { return pixels; };
	// Skips the margin, matching where PageOf puts the first pixel.
	source->picture.left = source->picture.top = Margin;
	source->picture.width = source->picture.fullWidth = static_cast<std::uint16_t>(picture.width);
	source->picture.height = source->picture.fullHeight = static_cast<std::uint16_t>(picture.height);
	return Sprite(std::move(source));
}

// Copies share the source, so releasing one makes all of them false, though they still tell their
// size.
Sprite::operator bool() const { return source_ && !source_->released; }

void Sprite::Release() {
	// A page that belongs to an atlas also serves other sprites, so only a page made by Of is
	// dropped.
	if (!source_ || !source_->isPageOwner) return;
	source_->released = true;
	TexturePages::Drop(*source_->page);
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
	// Without stored opacity the whole rectangle counts as opaque, and so does an empty sprite.
	if (!source_ || source_->picture.opaque.empty()) return true;
	const AtlasRegion& picture = source_->picture;
	// Shares count upwards from the lower edge, rows downwards from the top: at height 100, a
	// share of 0.25 is row 75.
	return picture.IsOpaque(static_cast<int>(std::floor(share.x * static_cast<float>(picture.fullWidth))),
		static_cast<int>(std::floor((1 - share.y) * static_cast<float>(picture.fullHeight))));
}

std::shared_ptr<const Sprite> AssetLoader<Sprite>::Load(const std::string& address) {
	auto source = AtlasCache::FindSprite(address);
	if (!source) throw FileNotFoundException("There is no picture " + address);
	return std::make_shared<Sprite>(std::move(source));
}

} // namespace velmora
