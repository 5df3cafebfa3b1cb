#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// One font file: which letters it has, how they follow each other, and their shapes. Lengths are shares of the letters'
// size.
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
		std::uint32_t character; // its place in the given text
		float advance;
		float x;
		float y;
	};
	// Adds the glyphs of a text, laid from left to right. Their character counts from `first`.
	void Shape(const char32_t* text, std::size_t length, std::uint32_t first, bool kerning,
		std::vector<ShapedGlyph>& glyphs) const;

	// A glyph drawn so many pixels high, as 8 bits of coverage. Left and top say where the picture begins, from the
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
