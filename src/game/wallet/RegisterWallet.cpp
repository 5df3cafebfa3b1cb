/*
 * Registers the wallet's cache, client and service as singletons of the given scope.
 */
#include "game/wallet/RegisterWallet.h"

#include "game/wallet/OfflineWalletClient.h"
#include "game/wallet/WalletCache.h"
#include "game/wallet/WalletService.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterWallet(Scope& scope) {
	// Readers and writers must get one cache, or changes would not be seen.
	scope.Singleton<WalletCache>().As<IWalletWriter, IWalletReader>();
	scope.Singleton<OfflineWalletClient>().As<IWalletClient>();
	scope.Singleton<WalletService>().AlsoAs<IInitializableFeature>();
}

} // namespace critters
