#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Velmora::Html {

// Scanning of markup. Its syntax is ASCII, so these work on bytes, in linear time; views lie inside the given text.
// Regular expressions are avoided on purpose: the standard library's recurse, and overflow the stack on long input.

inline constexpr std::size_t NotFound = std::string_view::npos;
inline constexpr std::string_view Spaces = " \t\r\n\f\v";

inline bool IsSpace(char character) { return character == ' ' || (character >= '\t' && character <= '\r'); }
bool IsDigit(char character, bool hex = false);
// 0 for what is no digit.
int ToDigit(char character, bool hex = false);

// ToLower with a fast path for ASCII.
std::string Lower(std::string_view text);
// The second text is given in lower case.
bool StartsWithIgnoreCase(std::string_view text, std::string_view prefix);
std::size_t FindIgnoreCase(std::string_view text, std::string_view part, std::size_t from = 0);
bool IsAnyOf(std::string_view text, std::initializer_list<std::string_view> candidates);

std::string_view TrimAny(std::string_view text, std::string_view characters);
// From one position up to another. Both may lie past the end.
std::string_view Slice(std::string_view text, std::size_t begin, std::size_t end = NotFound);
// The runs between separators; none is empty.
std::vector<std::string_view> Tokenize(std::string_view text, std::string_view separators = Spaces);

// More than any double needs. Layout reads some numbers again and again, so longer texts count as none.
inline constexpr std::size_t LongestNumber = 400;
// A sign, digits with thousands separators, and a fraction; no exponent. White space around it is allowed.
std::optional<double> ParseDecimal(std::string_view text);

} // namespace Velmora::Html
