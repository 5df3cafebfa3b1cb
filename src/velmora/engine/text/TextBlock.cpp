/*
 * Turns a text into glyphs, and these into lines. Read parses and shapes it, then breaks it
 * without a width to learn its full width. HeightFor and ScaleFor break it again to measure, and
 * Lay does so once more before it places the glyphs. Each of these replaces the lines and the
 * height, so after any measurement Lay must run again before positions are used.
 */
#include "velmora/engine/text/TextBlock.h"

#include "velmora/engine/text/Font.h"
#include "velmora/engine/text/FontFace.h"
#include "velmora/engine/text/IconSheet.h"
#include "velmora/engine/text/LineBreaks.h"

#include <algorithm>
#include <limits>

namespace velmora {

namespace {

constexpr float Endless = std::numeric_limits<float>::infinity();

// A text that gets exactly its preferred width must not wrap because of a rounding error.
constexpr float Tolerance = 0.05f;

constexpr float IconGap = 0.08f;

// BreakLines lets these hang over the end of a line without counting them in its width.
bool isBlankCode(char32_t code) { return code == ' ' || code == '\n' || code == '\t' || code == 0x3000; }

} // namespace

void TextBlock::Read(std::string_view text, const Settings& settings) {
	if (settings.hasTags)
		ReadTags(text, text_);
	else
		ReadPlain(text, text_);
	rightToLeft = settings.rightToLeft;
	ownSize = settings.size;
	sizes.clear();
	// One size per style, looked up by the style index of a character. A style without a size
	// takes the text's own: 38 with a share of 0.5 gives 19.
	for (const TextStyle& style : text_.styles)
		sizes.push_back((style.size > 0 ? style.size : ownSize) * style.sizeShare);
	// The breaks still belong to the previous text. HeightFor finds new ones when a width first
	// requires it.
	knowsBreaks = false;
	glyphs_.clear();
	if (Font* font = Font::Named(settings.font)) Shape(font, settings);
	BreakLines(Endless);
	fullWidth_ = 0;
	for (const TextLine& line : lines_) fullWidth_ = std::max(fullWidth_, line.width);
}

// Shapes runs of one face together, so that kerning works across changes of colour.
void TextBlock::Shape(Font* font, const Settings& settings) {
	static std::vector<char32_t> codes;
	static std::vector<FontFace::ShapedGlyph> shaped;
	if (const FontFace* own = font->face()) capitalHeight_ = own->capitalHeight();
	const auto& characters = text_.characters;
	const auto count = static_cast<std::uint32_t>(characters.size());
	for (std::uint32_t first = 0; first < count;) {
		if (characters[first].isIcon) {
			AddIcon(first++, settings);
			continue;
		}
		const char32_t start = characters[first].code;
		// Line breaks and tabs are shaped as spaces, but keep their glyphs so that BreakLines can
		// find them.
		const FontFace* face = font->For(isBlankCode(start) ? U' ' : start);
		codes.clear();
		std::uint32_t end = first;
		for (; end < count && !characters[end].isIcon; ++end) {
			const char32_t code = characters[end].code;
			// Blanks never end a run, whichever face has them.
			if (!isBlankCode(code) && font->For(code) != face) break;
			codes.push_back(isBlankCode(code) ? U' ' : code);
		}
		if (codes.empty() || !face) {
			// No font has it: it takes the room of a blank.
			glyphs_.push_back({.character = first, .advance = 0.3f});
			++first;
			continue;
		}
		shaped.clear();
		// Lay mirrors right-to-left text after this left-to-right shaping, so kerning is off for
		// it.
		face->Shape(codes.data(), codes.size(), first, !rightToLeft, shaped);
		for (const auto& glyph : shaped)
			glyphs_.push_back({.face = face,
				.number = glyph.number,
				.character = glyph.character,
				.advance = glyph.advance,
				.x = glyph.x,
				.y = glyph.y});
		first = end;
	}
	// Sizes are set per glyph afterwards because one run can span several styles.
	for (TextGlyph& glyph : glyphs_) glyph.size = sizes[CharacterOf(glyph).style];
}

void TextBlock::AddIcon(std::uint32_t character, const Settings& settings) {
	const Sprite& icon = IconSheet::Find(settings.icons, text_.characters[character].code);
	// An unknown icon has no width but keeps the gaps on both sides.
	const float width = icon ? IconHeight * icon.width() / icon.height() : 0;
	glyphs_.push_back({.character = character, .advance = width + 2 * IconGap, .x = IconGap});
}

bool TextBlock::isBlank(const TextGlyph& glyph) const {
	const TextCharacter& character = CharacterOf(glyph);
	return !character.isIcon && isBlankCode(character.code);
}

// The largest glyph decides the height. A line without glyphs gets that of the text's own size.
void TextBlock::EndLine(std::uint32_t first, std::uint32_t end, float width) {
	float size = 0;
	for (std::uint32_t i = first; i < end; ++i) size = std::max(size, glyphs_[i].size);
	lines_.push_back({first, end, width, (size > 0 ? size : ownSize) * LineHeight, 0, 0});
}

// Fills each line as far as it goes, then returns to the last chance. At width 100, words of 40,
// 40 and 30 with blanks of 10 break before the third word, and the first line is 90 wide without
// its last blank.
void TextBlock::BreakLines(float width) {
	lines_.clear();
	isWhole = true;
	const auto count = static_cast<std::uint32_t>(glyphs_.size());
	std::uint32_t first = 0;
	std::uint32_t chance = 0;  // the last place where the line may break
	float used = 0;
	float solid = 0;           // without blanks at the end
	float solidAtChance = 0;
	const auto begin = [&](std::uint32_t index) {
		first = chance = index;
		used = solid = solidAtChance = 0;
	};
	for (std::uint32_t i = 0; i < count; ++i) {
		const TextGlyph& glyph = glyphs_[i];
		const TextCharacter& character = CharacterOf(glyph);
		if (!character.isIcon && character.code == '\n') {
			// The line break belongs to the line it ends. A text that ends with one gets an empty
			// last line.
			EndLine(first, i + 1, solid);
			begin(i + 1);
			continue;
		}
		// Without a width the breaks are not read, since they may not have been found yet.
		if (width < Endless && breaks[glyph.character]) {
			chance = i;
			solidAtChance = solid;
		}
		const float advance = glyph.advance * glyph.size;
		// Each line takes at least one glyph, however narrow it is, or the loop would not advance.
		if (!isBlank(glyph) && used + advance > width + Tolerance && i > first) {
			// A word that is wider than the line breaks where it must.
			const bool hasChance = chance > first;
			isWhole &= hasChance;
			const std::uint32_t index = hasChance ? chance : i;
			EndLine(first, index, hasChance ? solidAtChance : solid);
			begin(index);
			// The loop's increment brings i back to index, and the glyphs moved to the new line
			// are counted again.
			i = index - 1;
			continue;
		}
		used += advance;
		if (!isBlank(glyph)) solid = used;
	}
	EndLine(first, count, solid);
	height_ = 0;
	for (const TextLine& line : lines_) height_ += line.height;
}

// Finding the breaks is put off until a width is too small for the text, and done once per text.
float TextBlock::HeightFor(float width) {
	if (!knowsBreaks && width < fullWidth_) FindLineBreaks(text_.characters, breaks);
	knowsBreaks |= width < fullWidth_;
	BreakLines(width < fullWidth_ ? width : Endless);
	return height_;
}

float TextBlock::ScaleFor(float width, float height, bool wraps, float smallest) {
	const auto fits = [&](float scale) {
		if (!wraps) return fullWidth_ * scale <= width + Tolerance && HeightFor(Endless) * scale <= height + Tolerance;
		// Shrinking the text is the same as widening the line: at scale 0.5 a width of 200 is
		// broken as 400, and the height is then halved.
		const float needed = HeightFor(width / scale) * scale;
		// A scale at which a word had to be split does not count as fitting.
		return needed <= height + Tolerance && isWhole;
	};
	if (smallest >= 1 || fits(1)) return 1;
	// Eight steps of binary search find it to within a hundredth of the font size.
	float low = smallest;
	float high = 1;
	for (int step = 0; step < 8; ++step) {
		const float middle = (low + high) / 2;
		(fits(middle) ? low : high) = middle;
	}
	// The last scale that fitted, or the smallest if none did. The lines are those of the last
	// try, so Lay must break them again.
	return low;
}

void TextBlock::Lay(float width, bool wraps, float scale, float alignment) {
	scale_ = scale;
	// Breaking anew yields unscaled lines, so repeated calls do not scale them twice.
	HeightFor(wraps && width > 0 ? width / scale : Endless);
	float top = 0;
	for (TextLine& line : lines_) {
		line.width *= scale;
		line.height *= scale;
		line.top = top;
		// A line of 120 in a width of 200, centred, starts at 40. One that overflows with 260
		// starts at -30.
		line.left = (width - line.width) * alignment;
		top -= line.height;
		float passed = 0;
		for (std::uint32_t i = line.first; i < line.end; ++i) {
			TextGlyph& glyph = glyphs_[i];
			const float size = glyph.size * scale;
			const float advance = glyph.advance * size;
			glyph.left = line.left + (rightToLeft ? line.width - passed - advance : passed);
			// Capitals stand in the middle of the line.
			glyph.baseline = line.top - line.height / 2 - capitalHeight_ / 2 * size;
			passed += advance;
		}
	}
	height_ *= scale;
}

} // namespace velmora
