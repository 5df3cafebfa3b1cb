#pragma once

#include "engine/picture/AtlasFile.h"

#include <memory>

struct TexturePage;
struct SpriteSource;

// The atlases that were opened so far, and the sprites that were asked for. An atlas is opened when something in it is
// first named. Any thread.
class AtlasCache {
public:
	struct Atlas {
		std::shared_ptr<const AtlasFile> file;
		std::vector<std::shared_ptr<TexturePage>> pages;
		mutable std::vector<std::shared_ptr<SpriteSource>> sprites; // by number, made when first asked for
	};

	// Null when there is no such atlas. It stays open for good.
	static const Atlas* Find(std::string_view address);

	// Null when nothing has this name: an address of the catalogue, "atlas/drawing", or an atlas and drawing of one
	// name.
	static std::shared_ptr<SpriteSource> FindSprite(std::string_view address);
	// The figure of that sprite, with the atlas in which it and its parts are; null when the sprite is no figure.
	static const AtlasFigure* FindFigure(std::string_view address, const Atlas*& atlas);
	// One that is known by its number in an atlas, as the parts of figures are.
	static std::shared_ptr<SpriteSource> SpriteAt(
		const Atlas& atlas, std::size_t number, std::string_view address = {});
};
