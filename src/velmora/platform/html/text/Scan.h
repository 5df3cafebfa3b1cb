#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmora::Html {

// Functions for scanning HTML and CSS. They work on bytes, since the syntax is ASCII, and take linear time. Regular
// expressions are not used, since std::regex is recursive and overflows the stack on long input. Returned views point
// into the argument.

inline constexpr std::size_t NotFound = std::string_view::npos;
inline constexpr std::string_view Spaces = " \t\r\n\f\v";

inline bool IsSpace(char character) { return character == ' ' || (character >= '\t' && character <= '\r'); }
bool IsDigit(char character, bool hex = false);
// Returns 0 if it is no digit.
int ToDigit(char character, bool hex = false);

// Like ToLower, but faster for ASCII.
std::string Lower(std::string_view text);
// The second argument must be in lower case.
bool StartsWithIgnoreCase(std::string_view text, std::string_view prefix);
std::size_t FindIgnoreCase(std::string_view text, std::string_view part, std::size_t from = 0);
bool IsAnyOf(std::string_view text, std::initializer_list<std::string_view> candidates);

std::string_view TrimAny(std::string_view text, std::string_view characters);
// The text between two positions, which may be beyond its end.
std::string_view Slice(std::string_view text, std::size_t begin, std::size_t end = NotFound);
// Splits the text at the separators and skips empty parts.
std::vector<std::string_view> Tokenize(std::string_view text, std::string_view separators = Spaces);

// Enough for any double. Longer texts are rejected, since layout parses some numbers repeatedly.
inline constexpr std::size_t LongestNumber = 400;
// Accepts a sign, digits with thousands separators and a fraction, surrounded by white space. No exponent.
std::optional<double> ParseDecimal(std::string_view text);

} // namespace velmora::Html
