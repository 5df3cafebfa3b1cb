#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {

// String functions. Strings are std::string in UTF-8. Ids and names compare ordinally, as the operators of std::string
// do. Text for players is cased by the rules of their language, given as "en" or "pt-BR"; an empty language means the
// locale-neutral rules.

// Lengths and limits of names and messages count UTF-16 units.
std::size_t Utf16Length(std::string_view text);
// The longest prefix of at most this many UTF-16 code units; no code point is split.
std::string_view Utf16Prefix(std::string_view text, std::size_t units);

// Invalid sequences become the replacement character, U+FFFD.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);
std::string ToUtf8(char32_t character);

// Case-insensitive, per code point and independent of the locale. Compare returns -1, 0 or 1.
bool EqualsIgnoreCase(std::string_view left, std::string_view right);
int CompareIgnoreCase(std::string_view left, std::string_view right);

std::string ToUpper(std::string_view text, std::string_view language = {});
std::string ToLower(std::string_view text, std::string_view language = {});
// Every word begins with a capital, the rest is lower case.
std::string ToTitleCase(std::string_view text, std::string_view language = {});
// Only the first character becomes a capital.
std::string ToFirstUpper(std::string_view text, std::string_view language = {});

// Strips Unicode white space from both ends. The result is a view into the argument.
std::string_view Trim(std::string_view text);
bool IsBlank(std::string_view text);

// An empty text has one empty part.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

} // namespace velmora
