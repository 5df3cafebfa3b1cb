#pragma once

namespace Velmora {

struct PlatformBuild;

// The build step that starts wallet and store, whichever of them the host turned on. A store alone starts at once. The
// wallet waits for the player's authentication; the store then follows it, and pays through it.
void InitializeEconomy(PlatformBuild& build);

} // namespace Velmora
