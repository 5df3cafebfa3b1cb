#pragma once

#include "velmora/engine/text/FontFace.h"

namespace velmora {

class IPageDevice;

// A glyph that can be drawn at any size: where its distance field lies in the atlas, in pixels, and its quad, in ems.
// The quad's lower left corner lies at (x, y) from the glyph's origin.
struct Glyph {
	std::uint8_t layer = 0;
	std::uint8_t channel = 0;
	std::uint16_t left = 0;
	std::uint16_t top = 0;
	std::uint16_t fieldWidth = 0; // 0: nothing to draw
	std::uint16_t fieldHeight = 0;
	float x = 0;
	float y = 0;
	float width = 0;
	float height = 0;
};

// The glyph cache: rasterizes a glyph as a distance field on first use and packs it into a layer of the texture array,
// using each of the four channels as a separate page. Glyphs belong to the fonts and survive a restart of the game.
class GlyphAtlas {
public:
	// Pixels per em, and how many pixels a field extends beyond the glyph's edge.
	static constexpr int Size = 48;
	static constexpr int Reach = 8;

	// The reference stays valid for the life of the process.
	static const Glyph& Get(const FontFace& face, std::uint32_t glyph);
	// Does most of that work on a worker. The face must live as long as the process.
	static void Prepare(const FontFace& face, const std::vector<FontFace::ShapedGlyph>& glyphs);

	static void SendNew(IPageDevice& device);
	// Marks everything for upload, for a new renderer.
	static void SendAgain();
};

} // namespace velmora
