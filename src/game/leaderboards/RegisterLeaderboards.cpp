#include "game/leaderboards/RegisterLeaderboards.h"

#include "game/leaderboards/DexLeaderboardService.h"
#include "game/leaderboards/ILeaderboardClient.h"
#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/leaderboards/ILeaderboardsWriter.h"
#include "game/leaderboards/LeaderboardContext.h"
#include "game/leaderboards/LeaderboardsCache.h"
#include "game/leaderboards/LeaderboardsClient.h"
#include "game/leaderboards/ProgressionLeaderboardService.h"
#include "game/requests/IClient.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace critters {

void RegisterLeaderboards(Scope& scope) {
	scope.Singleton<LeaderboardsCache>().As<ILeaderboardsReader, ILeaderboardsWriter>();
	scope.Singleton<LeaderboardsClient>().As<ILeaderboardClient, IClient>();
	scope.Singleton<LeaderboardContext>();
	scope.Singleton<ProgressionLeaderboardService>().AlsoAs<IInitializableFeature>();
	scope.Singleton<DexLeaderboardService>().AlsoAs<IInitializableFeature>();
}

} // namespace critters
