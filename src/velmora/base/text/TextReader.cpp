/*
 * Reads a short text from front to back by cutting each recognized piece off the view, so the
 * remaining view is the only state. The view refers to the caller's characters, which must outlive
 * the reader.
 */
#include "velmora/base/text/TextReader.h"

#include "velmora/base/text/Text.h"

#include <algorithm>

namespace velmora {

TextReader::TextReader(std::string_view text) : rest(Trim(text)) {}

bool TextReader::Take(char sign) {
	// At the end next() gives '\0', so the second test keeps Take('\0') from cutting an empty
	// view.
	if (next() != sign || rest.empty()) return false;
	rest.remove_prefix(1);
	return true;
}

bool TextReader::TakeWord(std::string_view word) {
	if (!EqualsIgnoreCase(rest.substr(0, word.size()), word)) return false;
	rest.remove_prefix(word.size());
	return true;
}

// The search gives npos when only digits remain; the minimum turns that into their count.
std::size_t TextReader::Digits() const { return std::min(rest.find_first_not_of("0123456789"), rest.size()); }

bool TextReader::Number(int& value, std::size_t mostDigits) {
	const std::size_t digits = Digits();
	if (digits == 0 || digits > mostDigits) return false;
	value = 0;
	for (const char digit : rest.substr(0, digits)) value = 10 * value + (digit - '0');
	rest.remove_prefix(digits);
	return true;
}

bool TextReader::Fraction(int& value) {
	value = 0;
	if (!Take('.')) return true;
	const std::size_t digits = Digits();
	// Missing places are filled with zeros: ".5" gives 5,000,000.
	for (std::size_t place = 0; place < 7; ++place) value = 10 * value + (place < digits ? rest[place] - '0' : 0);
	rest.remove_prefix(digits);
	return digits > 0;
}

} // namespace velmora
