#pragma once

#include <optional>
#include <string_view>

namespace velmora::Html {

inline constexpr std::size_t LongestCharacterName = 8;

// Looks up a named character reference (case-sensitive): most of HTML 4.01, and "apos". "nbsp" gives an ordinary space.
std::optional<char32_t> FindNamedCharacter(std::string_view name);

} // namespace velmora::Html
