#pragma once

#include <string>
#include <string_view>

namespace Velmora::LocalizationInternal {

// Joins Arabic letters into their presentation forms and puts the text into visual order, for a renderer that draws
// from left to right (the Unicode bidirectional algorithm). Diacritics (tashkeel) are left out; Western digits stay.
std::string ShapeArabic(std::string_view text);

} // namespace Velmora::LocalizationInternal
