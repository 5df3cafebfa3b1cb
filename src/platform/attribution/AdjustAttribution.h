#pragma once

namespace Velmora {

// Deprecated with IAdjust, and always empty.
struct AdjustAttribution {};

} // namespace Velmora
