#pragma once

#include "velmora/engine/picture/AtlasFile.h"
#include "velmora/engine/picture/TexturePage.h"

namespace velmora {

// What all copies of a sprite share: the picture's entry in its atlas and the page with its pixels.
struct SpriteSource {
	SpriteSource() = default;
	SpriteSource(const SpriteSource&) = delete;
	~SpriteSource() {
		if (isPageOwner) DropPage();
	}

	std::string address;
	AtlasRegion picture;
	std::shared_ptr<TexturePage> page;
	bool isPageOwner = false; // created at run time, with a page of its own
	bool released = false;
	// A picture too large for one page is a list of tiles, each a trimmed part of the same whole.
	std::shared_ptr<SpriteSource> nextTile;

	void DropPage() const {
		TexturePages::Drop(*page);
		if (page->half) TexturePages::Drop(*page->half);
	}
	float width() const { return static_cast<float>(picture.fullWidth) / picture.pixelsPerUnit; }
	float height() const { return static_cast<float>(picture.fullHeight) / picture.pixelsPerUnit; }
	bool hasBorders() const {
		return picture.borderLeft | picture.borderTop | picture.borderRight | picture.borderBottom;
	}
};

} // namespace velmora
