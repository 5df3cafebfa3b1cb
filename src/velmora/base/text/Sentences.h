#pragma once

#include <string>
#include <string_view>

namespace velmora {

// Capitalizes the first character, and each one that follows ".", "!" or "?" and white space. Only the letters a to z
// change.
std::string CapitalizeSentences(std::string_view text);

} // namespace velmora
