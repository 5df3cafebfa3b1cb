#pragma once

namespace Velmora {

// Where the player came from, as the older attribution service would tell: it tells nothing yet.
struct AdjustAttribution {};

} // namespace Velmora
