/*
 * Registers the cache, the offline client and the service of the dex as singletons, and binds them
 * to their interfaces.
 */
#include "game/dex/RegisterDex.h"

#include "game/dex/DexCache.h"
#include "game/dex/DexService.h"
#include "game/dex/OfflineDexClient.h"

namespace critters {

void RegisterDex(Scope& scope) {
	scope.Singleton<DexCache>().As<IDexWriter, IDexReader>();
	scope.Singleton<OfflineDexClient>().As<IDexClient, IAsyncStartHook>();
	scope.Singleton<DexService>().AlsoAs<IBadgeService, IInitializableFeature>();
}

} // namespace critters
