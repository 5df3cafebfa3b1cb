/*
 * Small scanning helpers for markup and style text. Case is folded for ASCII only, except in
 * Lower, and the slicing functions return views into their input, which must outlive them. Slice
 * accepts positions beyond the end, including NotFound, and the trimming and splitting functions
 * rely on this.
 */
#include "velmora/platform/html/text/Scan.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

#include <algorithm>

namespace velmora::Html {

static char LowerAscii(char character) {
	return character >= 'A' && character <= 'Z' ? static_cast<char>(character - 'A' + 'a') : character;
}

bool IsDigit(char character, bool hex) {
	if (character >= '0' && character <= '9') return true;
	return hex && LowerAscii(character) >= 'a' && LowerAscii(character) <= 'f';
}

int ToDigit(char character, bool hex) {
	if (!IsDigit(character, hex)) return 0;
	// Digits sort before letters in ASCII, so one comparison separates them. "F" gives 5 + 10 =
	// 15.
	return character <= '9' ? character - '0' : LowerAscii(character) - 'a' + 10;
}

std::string Lower(std::string_view text) {
	std::string lower(text);
	for (char& character : lower) {
		// The first non-ASCII byte discards the partial copy and leaves the entire text to
		// ToLower.
		if (static_cast<unsigned char>(character) >= 0x80) return ToLower(text);
		character = LowerAscii(character);
	}
	return lower;
}

bool StartsWithIgnoreCase(std::string_view text, std::string_view prefix) {
	if (text.size() < prefix.size()) return false;
	for (std::size_t i = 0; i < prefix.size(); ++i) {
		// Only the text is folded, so the prefix must already be in lower case.
		if (LowerAscii(text[i]) != prefix[i]) return false;
	}
	return true;
}

std::size_t FindIgnoreCase(std::string_view text, std::string_view part, std::size_t from) {
	for (std::size_t i = from; i < text.size(); ++i) {
		if (StartsWithIgnoreCase(text.substr(i), part)) return i;
	}
	return NotFound;
}

bool IsAnyOf(std::string_view text, std::initializer_list<std::string_view> candidates) {
	return std::ranges::find(candidates, text) != candidates.end();
}

std::string_view TrimAny(std::string_view text, std::string_view characters) {
	// If there is nothing but trimmed characters, the last position is NotFound, and adding 1
	// wraps it to 0. Slice then returns an empty view.
	return Slice(text, text.find_first_not_of(characters), text.find_last_not_of(characters) + 1);
}

std::string_view Slice(std::string_view text, std::size_t begin, std::size_t end) {
	begin = std::min(begin, text.size());
	return text.substr(begin, end > begin ? end - begin : 0);
}

std::vector<std::string_view> Tokenize(std::string_view text, std::string_view separators) {
	std::vector<std::string_view> tokens;
	for (std::size_t begin = text.find_first_not_of(separators); begin != NotFound;) {
		const std::size_t end = text.find_first_of(separators, begin);
		tokens.push_back(Slice(text, begin, end));
		// Runs of separators are skipped as a whole, so there are no empty tokens. After the last
		// token, end is NotFound, and so is the next begin, which ends the loop.
		begin = text.find_first_not_of(separators, end);
	}
	return tokens;
}

std::optional<double> ParseDecimal(std::string_view text) {
	if (text.size() > LongestNumber) return std::nullopt;
	std::string plain;
	bool isInFraction = false;
	for (const char character : TrimAny(text, Spaces)) {
		// Commas after a digit are dropped as group separators until the decimal point: "1,234.5"
		// is read as 1234.5, while ",5" and "1.2,3" are rejected.
		if (character == ',' && !isInFraction && !plain.empty() && IsDigit(plain.back())) continue;
		const bool isSign = plain.empty() && (character == '-' || character == '+');
		if (!isSign && !IsDigit(character) && character != '.') return std::nullopt;
		isInFraction = isInFraction || character == '.';
		plain += character;
	}
	double number = 0;
	return TryParse(plain, number) ? std::optional(number) : std::nullopt;
}

} // namespace velmora::Html
