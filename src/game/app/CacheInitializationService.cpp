#include "game/app/CacheInitializationService.h"

#include "game/afk/IAfkRewardsWriter.h"
#include "game/app/IInitializationClient.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/dex/IDexWriter.h"
#include "game/dungeons/IDungeonWriter.h"
#include "game/equipment/IEquipmentsWriter.h"
#include "game/features/IFeaturesUnlockWriter.h"
#include "game/logging/AppLogger.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/profiles/IPlayerProfileWriter.h"
#include "game/profiles/IPlayerProfilesWriter.h"
#include "game/quests/IQuestsWriter.h"
#include "game/roster/IRosterWriter.h"
#include "game/rules/AppDateTime.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "game/store/IStoreWriter.h"
#include "game/store/StoreRepository.h"
#include "game/tutorials/ITutorialWriter.h"
#include "game/wallet/IWalletWriter.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

Task<> CacheInitializationService::Initialize(CancellationToken cancellation) {
	const InitializationResponse answer = co_await initializationClient.InitializeAsync(cancellation);
	if (!Accept(answer)) throw Exception("Error when initializing caches");
	FillCaches(answer);
}

void CacheInitializationService::FillCaches(const InitializationResponse& save) {
	const Economy& economy = scope.Reference<Economy>();
	const CharacterRepository& species = scope.Reference<CharacterRepository>();
	scope.Reference<IPlayerCacheWriter>().SetCache(*save.playerStorage);
	scope.Reference<IWalletWriter>().SetCache(*save.inventoryStorage);
	scope.Reference<IRosterWriter>().SetCache(scope.Reference<CharacterFactory>(), *save.rosterStorage);
	scope.Reference<ITutorialWriter>().SetCache(*save.tutorialStorage);
	scope.Reference<IEquipmentsWriter>().SetCache(*save.inventoryStorage);
	scope.Reference<IStoreWriter>().SetCache(
		*save.storeStorage, scope.Reference<StoreRepository>(), economy, species, AppDateTime::UtcNow());
	scope.Reference<IQuestsWriter>().SetCache(*save.questsStorage);
	scope.Reference<IAfkRewardsWriter>().SetCache(*save.inventoryStorage);
	scope.Reference<IDexWriter>().SetCache(economy, species, *save.critterDexStorage);
	scope.Reference<IDexWriter>().SetBadgeCache(*save.badgeDexStorage);
	scope.Reference<IDungeonWriter>().SetCache(*save.dungeonStorage);
	scope.Reference<IPlayerProfileWriter>().SetCache(*save.playerProfileStorage);
	scope.Reference<IPlayerProfilesWriter>().SetCache(
		LocalPersistenceDevice::cachedPlayerId(), species.starterCharacters, *save.playerProfilesStorage);
	scope.Reference<IFeaturesUnlockWriter>().SetCache(*save.featuresUnlockStorage);
}

} // namespace critters
