/*
 * Measures, converts, compares, cases and splits UTF-8 text, using ICU for the Unicode rules.
 * Measuring, comparing and the forward half of trimming step through the bytes with one decoder,
 * so they agree on what a character is. Casing for a language goes through ICU's CaseMap, which
 * writes straight into the result string.
 */
#include "velmora/base/text/Text.h"

#include <unicode/casemap.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace velmora {

// Needs an offset inside the text and moves it past one character. Malformed bytes give U+FFFD and
// still advance the offset, so loops over damaged text end.
static UChar32 NextCharacter(std::string_view text, std::size_t& offset) {
	UChar32 character = 0;
	U8_NEXT_OR_FFFD(text.data(), offset, text.size(), character);
	return character;
}

std::size_t Utf16Length(std::string_view text) {
	std::size_t length = 0;
	for (std::size_t offset = 0; offset < text.size();) {
		// A code point above U+FFFF needs a surrogate pair and counts as 2.
		length += static_cast<std::size_t>(U16_LENGTH(NextCharacter(text, offset)));
	}
	return length;
}

std::string_view Utf16Prefix(std::string_view text, std::size_t units) {
	std::size_t end = 0;
	// The break skips the update of end, so end stays in front of the character that did not fit.
	// With a limit of 2, "a" followed by an emoji of two units gives just "a".
	for (std::size_t offset = 0; offset < text.size(); end = offset) {
		const auto length = static_cast<std::size_t>(U16_LENGTH(NextCharacter(text, offset)));
		if (length > units) break;
		units -= length;
	}
	return text.substr(0, end);
}

static icu::StringPiece Piece(std::string_view text) { return {text.data(), static_cast<std::int32_t>(text.size())}; }

std::u16string ToUtf16(std::string_view text) {
	const icu::UnicodeString converted = icu::UnicodeString::fromUTF8(Piece(text));
	return {converted.getBuffer(), static_cast<std::size_t>(converted.length())};
}

std::string ToUtf8(std::u16string_view text) {
	std::string converted;
	// The false tells ICU that the text has no terminating zero. This constructor only borrows the
	// characters, which is enough because they are converted within the same statement.
	icu::UnicodeString(false, text.data(), static_cast<std::int32_t>(text.size())).toUTF8String(converted);
	return converted;
}

std::string ToUtf8(char32_t character) {
	std::string converted;
	icu::UnicodeString(static_cast<UChar32>(character)).toUTF8String(converted);
	return converted;
}

// Maps one code point to one code point, so "ß" does not equal "SS" here, unlike in ToUpper. The
// ASCII branch is a shortcut with the same result as u_toupper.
static UChar32 NextWithoutCase(std::string_view text, std::size_t& offset) {
	const UChar32 character = NextCharacter(text, offset);
	if (character < 0x80) return character >= 'a' && character <= 'z' ? character - 'a' + 'A' : character;
	return u_toupper(character);
}

bool EqualsIgnoreCase(std::string_view left, std::string_view right) { return CompareIgnoreCase(left, right) == 0; }

int CompareIgnoreCase(std::string_view left, std::string_view right) {
	std::size_t leftOffset = 0;
	std::size_t rightOffset = 0;
	while (leftOffset < left.size() && rightOffset < right.size()) {
		const UChar32 leftCharacter = NextWithoutCase(left, leftOffset);
		const UChar32 rightCharacter = NextWithoutCase(right, rightOffset);
		if (leftCharacter != rightCharacter) return leftCharacter < rightCharacter ? -1 : 1;
	}
	// At least one text is used up here, and the one with characters left sorts last: "ab" against
	// "abc" gives 0 - 1 = -1.
	return static_cast<int>(leftOffset < left.size()) - static_cast<int>(rightOffset < right.size());
}

std::string ToUpper(std::string_view text, std::string_view language) {
	std::string result;
	icu::StringByteSink<std::string> sink(&result);
	UErrorCode status = U_ZERO_ERROR;
	// Full case mapping may change the length: "ß" becomes "SS". The language is copied because
	// ICU needs a terminated string.
	icu::CaseMap::utf8ToUpper(std::string(language).c_str(), 0, Piece(text), sink, nullptr, status);
	return result;
}

std::string ToLower(std::string_view text, std::string_view language) {
	std::string result;
	icu::StringByteSink<std::string> sink(&result);
	UErrorCode status = U_ZERO_ERROR;
	icu::CaseMap::utf8ToLower(std::string(language).c_str(), 0, Piece(text), sink, nullptr, status);
	return result;
}

static std::string ToTitle(std::string_view text, std::string_view language, std::uint32_t options) {
	std::string result;
	icu::StringByteSink<std::string> sink(&result);
	UErrorCode status = U_ZERO_ERROR;
	// Without a break iterator of our own, ICU finds the words by the rules of the language.
	icu::CaseMap::utf8ToTitle(std::string(language).c_str(), options, nullptr, Piece(text), sink, nullptr, status);
	return result;
}

std::string ToTitleCase(std::string_view text, std::string_view language) { return ToTitle(text, language, 0); }

std::string ToFirstUpper(std::string_view text, std::string_view language) {
	// The whole string counts as one word and its other letters keep their case. Without break
	// adjustment ICU does not search for the first letter, so "(abc" stays as it is.
	return ToTitle(
		text, language, U_TITLECASE_WHOLE_STRING | U_TITLECASE_NO_LOWERCASE | U_TITLECASE_NO_BREAK_ADJUSTMENT);
}

std::string_view Trim(std::string_view text) {
	std::size_t begin = 0;
	// The condition has already moved offset past the character it tests, so begin follows only
	// once that character proved to be white space.
	for (std::size_t offset = 0; offset < text.size() && u_isUWhiteSpace(NextCharacter(text, offset));) begin = offset;
	text.remove_prefix(begin);

	auto end = static_cast<std::int32_t>(text.size());
	for (std::int32_t offset = end; offset > 0;) {
		UChar32 character = 0;
		// Steps back over a whole character, since white space may take several bytes in UTF-8.
		U8_PREV_OR_FFFD(text.data(), 0, offset, character);
		if (!u_isUWhiteSpace(character)) break;
		end = offset;
	}
	return text.substr(0, static_cast<std::size_t>(end));
}

bool IsBlank(std::string_view text) { return Trim(text).empty(); }

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
	std::vector<std::string> parts;
	// An empty separator would be found at position 0 forever, so the text is then returned as a
	// single part.
	std::size_t end = separator.empty() ? std::string_view::npos : text.find(separator);
	while (end != std::string_view::npos) {
		parts.emplace_back(text.substr(0, end));
		text.remove_prefix(end + separator.size());
		end = text.find(separator);
	}
	// The remainder is added even when empty: "a," gives "a" and "".
	parts.emplace_back(text);
	return parts;
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
	std::string joined;
	for (const std::string& part : parts) {
		// Compares addresses, not contents, so a later part equal to the first still gets its
		// separator.
		if (&part != &parts.front()) joined += separator;
		joined += part;
	}
	return joined;
}

// Inserted text is not searched again, and an empty from leaves the text unchanged.
std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
	return Join(Split(text, from), to);
}

} // namespace velmora
