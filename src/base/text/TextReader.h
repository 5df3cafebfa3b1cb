#pragma once

#include <string_view>

// Steps through a short text with a fixed structure, like a date. A step that fails takes nothing.
class TextReader {
public:
	// Blanks at both ends are left out.
	explicit TextReader(std::string_view text);

	bool atEnd() const { return rest.empty(); }
	char next() const { return rest.empty() ? '\0' : rest.front(); }
	bool Take(char sign);
	// Letters of either case.
	bool TakeWord(std::string_view word);
	// A run of decimal digits, at most so many.
	bool Number(int& value, std::size_t mostDigits);
	// The digits after a decimal point as a count of 100 nanoseconds; those beyond seven are dropped. Without a point
	// the fraction is 0.
	bool Fraction(int& value);

private:
	std::size_t Digits() const;

	std::string_view rest;
};
