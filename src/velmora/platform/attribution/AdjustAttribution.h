#pragma once

namespace velmora {

// Deprecated with IAdjust, and always empty.
struct AdjustAttribution {};

} // namespace velmora
