#include "game/analytics/GameStartAnalyticsHandler.h"

#include "game/analytics/Analytics.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"

namespace critters {

void GameStartAnalyticsHandler::Handle() {
	analytics.SendPlayerStatusEvent(broker.GetWallet(), playerCache.serverId());
	analytics.SendPlayerRoster(roster.roster());
	analytics.StartedGame();
}

} // namespace critters
