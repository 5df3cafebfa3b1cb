#pragma once

#include <string>
#include <string_view>

namespace Velmora::Html {

// The marker of the list item with this number, for a list-style-type in any letter case: "•", "07.", "iv.".
std::string ListMarkerText(int number, std::string_view listStyleType);

// The number in letters or numerals. Unknown styles count in Latin capitals. Empty below 1.
std::string ConvertToAlphaNumber(int number, std::string_view listStyleType);

} // namespace Velmora::Html
