#pragma once

namespace velmora {

struct PlatformBuild;

// The build step that starts the wallet and the store, if enabled. With a wallet, the store pays through it: the wallet
// starts after the player's authentication, and then the store. Without one, the store starts at once.
void InitializeEconomy(PlatformBuild& build);

} // namespace velmora
