/*
 * Splits a box's text into words, the pieces that layout places on lines. SplitIntoWords goes
 * through the text once and handles carriage returns, line feeds, runs of other white space and
 * words separately. Depending on "white-space", spaces become words of their own or are only
 * recorded as flags, which actualWordSpacing turns into a width.
 */
#include "velmora/platform/html/boxes/CssRect.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/text/HtmlUtils.h"
#include "velmora/platform/html/text/Scan.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace velmora::Html {

namespace {

// At the end of the text the code stays 0, which is no space, so FindEndOfSpaces stops there.
struct Character {
	UChar32 code = 0;
	std::size_t end = 0;

	bool isSpace() const { return code < 0x80 ? IsSpace(static_cast<char>(code)) : u_isUWhiteSpace(code); }
};

Character CharacterAt(std::string_view text, std::size_t offset) {
	Character character{.end = offset};
	// Malformed UTF-8 is read as U+FFFD and still advances the offset, so the scans cannot get
	// stuck.
	if (offset < text.size()) U8_NEXT_OR_FFFD(text.data(), character.end, text.size(), character.code);
	return character;
}

bool IsAsianCharecter(UChar32 code) { return code >= 0x4E00 && code <= 0xFA2D; }

// Line feeds are not included.
std::size_t FindEndOfSpaces(std::string_view text, std::size_t offset) {
	for (Character next = CharacterAt(text, offset); next.isSpace() && next.code != '\n';
		next = CharacterAt(text, offset)) {
		offset = next.end;
	}
	return offset;
}

// The character that allows a break stays with the word before it: "well-known" becomes "well-"
// and "known".
std::size_t FindEndOfWord(std::string_view text, std::size_t offset, bool breaksAnywhere) {
	while (offset < text.size()) {
		const Character next = CharacterAt(text, offset);
		if (next.isSpace()) break;
		offset = next.end;
		if (breaksAnywhere || next.code == '-' || IsAsianCharecter(next.code)) break;
	}
	return offset;
}

// An estimate for reserving memory. Exact for ordinary prose.
std::size_t EstimateWordCount(std::string_view text) {
	std::size_t count = 0;
	// Counts the starts of words only. Hyphens, Asian characters and kept spaces yield more words,
	// for which the vector grows.
	for (std::size_t offset = 0; offset < text.size(); ++offset)
		count += !IsSpace(text[offset]) && (offset == 0 || IsSpace(text[offset - 1]));
	return count;
}

} // namespace

bool CssRect::isSpaces() const { return IsBlank(text); }

double CssRect::actualWordSpacing() const { return hasSpaceAfter || isImage ? ownerBox->actualWordSpacing() : 0; }

std::string CssRect::ToText() const {
	if (isImage) return "Image";
	// Counts UTF-16 units, not bytes: "é" is one, though it takes two bytes in UTF-8.
	const std::size_t length = Utf16Length(text);
	return Format("{0} ({1} char{2})", Replace(Replace(text, " ", "-"), "\n", "\\n"), length, length == 1 ? "" : "s");
}

std::vector<CssRect> SplitIntoWords(CssBox& owner, std::string_view text) {
	const bool keepsSpaces = owner.preservesWhiteSpace();
	// "pre-line" keeps line feeds but collapses spaces.
	const bool keepsLineBreaks = keepsSpaces || owner[CssProperty::WhiteSpace] == "pre-line";
	const bool breaksAnywhere = owner[CssProperty::WordBreak] == "break-all";

	std::vector<CssRect> words;
	words.reserve(EstimateWordCount(text));
	for (std::size_t begin = 0, end = 0; begin < text.size(); begin = end) {
		end = begin + 1;
		// Skipped so that "\r\n" yields a single line feed.
		if (text[begin] == '\r') continue;
		if (text[begin] == '\n') {
			if (keepsLineBreaks) words.push_back({&owner, "\n"});
		} else if (CharacterAt(text, begin).isSpace()) {
			end = FindEndOfSpaces(text, begin);
			if (keepsSpaces) words.push_back({&owner, std::string(Slice(text, begin, end))});
		} else {
			end = FindEndOfWord(text, begin, breaksAnywhere);
			// Text before the first word can only be white space.
			const bool hasSpaceBefore = !keepsSpaces && words.empty() && begin > 0;
			// The flags stay false if spaces are words themselves, or each gap would count twice.
			// Otherwise " a b" gives "a" with both flags and "b" with none.
			const bool hasSpaceAfter = !keepsSpaces && CharacterAt(text, end).isSpace();
			// Entities are decoded after the split, so a space written as an entity does not end a
			// word.
			words.push_back({&owner, HtmlUtils::DecodeHtml(Slice(text, begin, end)), hasSpaceBefore, hasSpaceAfter});
		}
	}
	return words;
}

} // namespace velmora::Html
