#pragma once

#include <optional>
#include <string_view>

namespace Velmora::Html {

inline constexpr std::size_t LongestCharacterName = 8;

// The character of a named reference, by its exact name: most of HTML 4.01, and "apos". "nbsp" is an ordinary space.
std::optional<char32_t> FindNamedCharacter(std::string_view name);

} // namespace Velmora::Html
