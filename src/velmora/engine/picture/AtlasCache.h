#pragma once

#include "velmora/engine/picture/AtlasFile.h"

#include <memory>

namespace velmora {

struct TexturePage;
struct SpriteSource;

// A cache of the texture atlases and their sprites. An atlas is opened lazily, when something in it is first requested.
// Thread-safe.
class AtlasCache {
public:
	struct Atlas {
		std::shared_ptr<const AtlasFile> file;
		std::vector<std::shared_ptr<TexturePage>> pages;
		mutable std::vector<std::shared_ptr<SpriteSource>> sprites; // by number, made when first asked for
	};

	// Null when there is no such atlas. An opened atlas is never evicted.
	static const Atlas* Find(std::string_view address);

	// Takes an address of the catalogue, "atlas/drawing", or the name that an atlas shares with its drawing. Null when
	// not found.
	static std::shared_ptr<SpriteSource> FindSprite(std::string_view address);
	// The figure of that sprite, with the atlas in which it and its parts are; null when the sprite is no figure.
	static const AtlasFigure* FindFigure(std::string_view address, const Atlas*& atlas);
	// A sprite by its index in an atlas, as the parts of figures refer to them.
	static std::shared_ptr<SpriteSource> SpriteAt(
		const Atlas& atlas, std::size_t number, std::string_view address = {});
};

} // namespace velmora
