#pragma once

#include "velmora/base/text/Format.h"

#include <span>

namespace velmora {

// Format for callers that learn the number of values at run time.
std::string FormatSpan(Culture culture, std::string_view pattern, std::span<const FormatValue> values);

} // namespace velmora
