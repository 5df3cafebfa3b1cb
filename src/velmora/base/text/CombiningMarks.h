#pragma once

#include <string>
#include <string_view>

namespace velmora {

// Leaves at most so many combining marks (accents and the like) on each character. More of them would grow over the
// lines above and below.
std::string LimitCombiningMarks(std::string_view text, int marks);

} // namespace velmora
