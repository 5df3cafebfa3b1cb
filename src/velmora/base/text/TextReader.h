#pragma once

#include <string_view>

namespace velmora {

// A scanner for short strings with a fixed structure, such as dates. A step that fails consumes nothing.
class TextReader {
public:
	// Trims white space at both ends.
	explicit TextReader(std::string_view text);

	bool atEnd() const { return rest.empty(); }
	char next() const { return rest.empty() ? '\0' : rest.front(); }
	bool Take(char sign);
	// Case-insensitive.
	bool TakeWord(std::string_view word);
	// Fails when there are more digits than mostDigits.
	bool Number(int& value, std::size_t mostDigits);
	// The digits after a decimal point as a count of 100 nanoseconds; those beyond seven are dropped. Without a point
	// the fraction is 0.
	bool Fraction(int& value);

private:
	std::size_t Digits() const;

	std::string_view rest;
};

} // namespace velmora
