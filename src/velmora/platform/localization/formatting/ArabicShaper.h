#pragma once

#include <string>
#include <string_view>

namespace velmora::LocalizationInternal {

// Replaces Arabic letters by their joined presentation forms and arranges the text in visual order (Unicode
// bidirectional algorithm), for a renderer that only draws from left to right. Diacritics (tashkeel) are removed;
// Western digits are kept.
std::string ShapeArabic(std::string_view text);

} // namespace velmora::LocalizationInternal
