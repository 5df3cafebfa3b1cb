/*
 * Registers the cache, the client and the service of the idle rewards as singletons of a scope,
 * with one cache behind both the reading and the writing interface, so that screens see what was
 * written.
 */
#include "game/afk/RegisterAfk.h"

#include "game/afk/AfkRewardsCache.h"
#include "game/afk/AfkService.h"
#include "game/afk/IAfkClient.h"
#include "game/afk/IAfkRewardsReader.h"
#include "game/afk/IAfkRewardsWriter.h"
#include "game/afk/OfflineAfkClient.h"
#include "game/requests/IClient.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterAfk(Scope& scope) {
	scope.Singleton<AfkRewardsCache>().As<IAfkRewardsReader, IAfkRewardsWriter>();
	scope.Singleton<OfflineAfkClient>().As<IAfkClient, IClient>();
	scope.Singleton<AfkService>().AlsoAs<IInitializableFeature>();
}

} // namespace critters
