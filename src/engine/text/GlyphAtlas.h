#pragma once

#include <cstdint>

class FontFace;
class IPageDevice;

// A letter as it can be drawn at any size: a distance field and its place in the sheet, in pixels. The field's lower
// left corner lies at (x, y) from the letter's origin; lengths are shares of the letters' size.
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

// Draws letters when they are first needed and keeps them, four sheets to a layer of the picture texture, one in each
// of its channels. Letters belong to the fonts, not to a run of the game.
class GlyphAtlas {
public:
	// Pixels of a field for each letter size, and how far it reaches beyond the letter's edge.
	static constexpr int Size = 48;
	static constexpr int Reach = 8;

	// Stays valid for good.
	static const Glyph& Get(const FontFace& face, std::uint32_t glyph);

	static void SendNew(IPageDevice& device);
	// For a new device.
	static void SendAgain();
};
