#include "game/app/CacheInitializationService.h"

#include "base/Exception.h"
#include "engine/Container.h"
#include "game/app/IInitializationClient.h"
#include "game/critters/CharacterFactory.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/roster/IRosterWriter.h"
#include "game/wallet/IWalletWriter.h"

Task<> CacheInitializationService::Initialize(CancellationToken cancellation) {
	const InitializationResponse answer = co_await initializationClient.InitializeAsync(cancellation);
	if (!Accept(answer, "Initialize")) throw Exception("Error when initializing caches");
	FillCaches(answer);
}

// A cache may read those before it.
void CacheInitializationService::FillCaches(const InitializationResponse& save) {
	scope.Reference<IPlayerCacheWriter>().SetCache(*save.playerStorage);
	scope.Reference<IWalletWriter>().SetCache(*save.inventoryStorage);
	scope.Reference<IRosterWriter>().SetCache(scope.Reference<CharacterFactory>(), *save.rosterStorage);
}
