#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace velmora {

// One font file: text shaping through HarfBuzz and glyph rasterization through FreeType. Lengths are in ems, fractions
// of the font size.
class FontFace {
public:
	// Throws a FormatException when the file is no font.
	explicit FontFace(const std::string& path);
	~FontFace();
	FontFace(const FontFace&) = delete;
	FontFace& operator=(const FontFace&) = delete;

	bool Has(char32_t character) const;
	float capitalHeight() const { return capitalHeight_; }

	struct ShapedGlyph {
		std::uint32_t number;
		std::uint32_t character; // its index in the text
		float advance;
		float x;
		float y;
	};
	// Shapes a text left to right and appends its glyphs. Their character indices start at `first`.
	void Shape(const char32_t* text, std::size_t length, std::uint32_t first, bool kerning,
		std::vector<ShapedGlyph>& glyphs) const;

	// A glyph rasterized at a pixel size, as 8-bit coverage. Left and top are the bitmap's bearings from the glyph's
	// origin.
	struct Coverage {
		int left = 0;
		int top = 0;
		int width = 0;
		int height = 0;
		std::vector<std::uint8_t> pixels;
	};
	Coverage Draw(std::uint32_t glyph, int size) const;

private:
	struct Parts;
	std::unique_ptr<Parts> parts;
	float capitalHeight_ = 0.7f;
};

} // namespace velmora
