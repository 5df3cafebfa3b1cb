#pragma once

#include <string>
#include <string_view>

namespace velmora::Html {

// The marker of a list item, such as "•", "07." or "iv.". The style is case-insensitive.
std::string ListMarkerText(int number, std::string_view listStyleType);

// The number as letters or numerals. Unknown styles use Latin capitals. Empty for numbers below 1.
std::string ConvertToAlphaNumber(int number, std::string_view listStyleType);

} // namespace velmora::Html
