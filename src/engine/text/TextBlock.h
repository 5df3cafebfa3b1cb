#pragma once

#include "engine/text/TextTags.h"

class Font;
class FontFace;
struct Glyph;

// One letter or icon of a laid text. Places are units from the text's upper left corner, y up.
struct TextGlyph {
	const FontFace* face = nullptr; // null for blanks that no font has, and icons
	const Glyph* atlasGlyph = nullptr; // once it was drawn
	std::uint32_t number = 0;
	std::uint32_t character = 0;
	// Shares of the size.
	float advance = 0;
	float x = 0;
	float y = 0;

	float size = 0;
	float left = 0;
	float baseline = 0;
};

struct TextLine {
	std::uint32_t first = 0;
	std::uint32_t end = 0;
	float width = 0;  // without blanks at its end
	float height = 0;
	float top = 0;
	float left = 0;
};

// A text, read and measured: knows the width of every letter and breaks the lines for any width. It draws nothing and
// needs no window.
class TextBlock {
public:
	static constexpr float LineHeight = 1.2f;
	static constexpr float IconHeight = 1.25f;

	struct Settings {
		std::string_view font;
		std::string_view icons;
		float size = 1;
		bool hasTags = true;
		bool rightToLeft = false;
	};
	void Read(std::string_view text, const Settings& settings);

	// The widest line when none is broken.
	float fullWidth() const { return fullWidth_; }
	// With lines no wider than this.
	float HeightFor(float width);

	// Lays the lines below each other, letters scaled, each line aligned by a share of the free width: 0 left, 1 right.
	void Lay(float width, bool wraps, float scale, float alignment);
	// The largest scale, down to the smallest, at which everything has room.
	float ScaleFor(float width, float height, bool wraps, float smallest);

	float height() const { return height_; }
	float scale() const { return scale_; }
	float capitalHeight() const { return capitalHeight_; }
	const StyledText& text() const { return text_; }
	std::vector<TextGlyph>& glyphs() { return glyphs_; }
	const std::vector<TextLine>& lines() const { return lines_; }
	const TextStyle& StyleOf(const TextGlyph& glyph) const {
		return text_.styles[text_.characters[glyph.character].style];
	}
	const TextCharacter& CharacterOf(const TextGlyph& glyph) const { return text_.characters[glyph.character]; }

private:
	void Shape(Font* font, const Settings& settings);
	void AddIcon(std::uint32_t character, const Settings& settings);
	void BreakLines(float width);
	void EndLine(std::uint32_t first, std::uint32_t end, float width);
	bool isBlank(const TextGlyph& glyph) const;

	StyledText text_;
	std::vector<TextGlyph> glyphs_;
	std::vector<TextLine> lines_;
	std::vector<std::uint8_t> breaks;
	std::vector<float> sizes; // by style
	float ownSize = 1;
	float capitalHeight_ = 0.7f;
	float fullWidth_ = 0;
	float height_ = 0;
	float scale_ = 1;
	bool rightToLeft = false;
	bool knowsBreaks = false;
	bool isWhole = true; // no word had to be broken
};
