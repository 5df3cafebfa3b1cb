#pragma once

namespace velmora {

struct PlatformBuild;

// The build step that starts the wallet and the store, if enabled. With a wallet, both start after the player's
// authentication, and the store pays through the wallet. Without one, the store starts at once.
void InitializeEconomy(PlatformBuild& build);

} // namespace velmora
