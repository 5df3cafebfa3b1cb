#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// Texts are std::string in UTF-8. Ids and names compare by character code, which is what the operators of std::string
// do. What players read is cased by the rules of their language, given as "en" or "pt-BR"; an empty language means
// none.

// Lengths and limits of names and messages count UTF-16 units.
std::size_t Utf16Length(std::string_view text);
// The longest beginning of at most so many UTF-16 units; no character is cut in half.
std::string_view Utf16Prefix(std::string_view text, std::size_t units);

// Broken sequences become the replacement character.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);
std::string ToUtf8(char32_t character);

// Without regard to case, by character and for no language in particular. Compare gives -1, 0 or 1.
bool EqualsIgnoreCase(std::string_view left, std::string_view right);
int CompareIgnoreCase(std::string_view left, std::string_view right);
bool ContainsIgnoreCase(std::string_view text, std::string_view part);

std::string ToUpper(std::string_view text, std::string_view language = {});
std::string ToLower(std::string_view text, std::string_view language = {});
// Every word begins with a capital, the rest is lower case.
std::string ToTitleCase(std::string_view text, std::string_view language = {});
// Only the first character becomes a capital.
std::string ToFirstUpper(std::string_view text, std::string_view language = {});

// Without the white space (of any script) at both ends. The result lies inside the given text.
std::string_view Trim(std::string_view text);
bool IsBlank(std::string_view text);

// An empty text has one empty part.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string Replace(std::string_view text, std::string_view from, std::string_view to);
