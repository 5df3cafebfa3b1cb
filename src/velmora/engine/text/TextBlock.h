#pragma once

#include "velmora/engine/text/TextTags.h"

namespace velmora {

class Font;
class FontFace;
struct Glyph;

// One glyph or icon of a laid-out text. Positions are in units from the text's upper left corner, y up.
struct TextGlyph {
	const FontFace* face = nullptr; // null for blanks that no font has, and icons
	const Glyph* atlasGlyph = nullptr; // once it was drawn
	std::uint32_t number = 0;
	std::uint32_t character = 0;
	// Advance and offsets are in ems; the rest is in units.
	float advance = 0;
	float x = 0;
	float y = 0;

	float size = 0;
	float left = 0;
	float baseline = 0;
};

// One line of a laid-out text: the glyphs in [first, end), and its box.
struct TextLine {
	std::uint32_t first = 0;
	std::uint32_t end = 0;
	float width = 0;  // without blanks at its end
	float height = 0;
	float top = 0;
	float left = 0;
};

// Text layout: parses and shapes a text once, then breaks it into lines for any width. It draws nothing and needs no
// window.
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

	// The widest line without wrapping.
	float fullWidth() const { return fullWidth_; }
	// With lines no wider than this.
	float HeightFor(float width);

	// Positions all glyphs at a scale. The alignment goes from 0 (left) to 1 (right).
	void Lay(float width, bool wraps, float scale, float alignment);
	// The largest scale, down to the smallest, at which the text fits.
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

} // namespace velmora
