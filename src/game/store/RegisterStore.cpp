/*
 * Registers the store's cache, generator, client and service as singletons, so that everything in
 * the scope shares one of each.
 */
#include "game/store/RegisterStore.h"

#include "game/store/OfflineStoreClientV2.h"
#include "game/store/PlayerStoreGenerator.h"
#include "game/store/StoreCache.h"
#include "game/store/StoreService.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterStore(Scope& scope) {
	scope.Singleton<StoreCache>().As<IStoreWriter, IStoreReader>();
	scope.Singleton<PlayerStoreGenerator>();
	// Whatever asks for IStoreClient gets the on-device client.
	scope.Singleton<OfflineStoreClientV2>().As<IStoreClient, IClient>();
	scope.Singleton<StoreService>().AlsoAs<IInitializableFeature, IFreeOffers>();
}

} // namespace critters
