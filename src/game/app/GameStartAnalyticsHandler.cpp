#include "game/app/GameStartAnalyticsHandler.h"

#include "game/analytics/Analytics.h"
#include "game/data/IBrokerReader.h"
#include "game/data/IPlayerCacheReader.h"
#include "game/roster/IRosterReader.h"

void GameStartAnalyticsHandler::Handle() {
	analytics.SendPlayerStatusEvent(broker.GetWallet(), playerCache.serverId());
	analytics.SendPlayerRoster(roster.roster());
	analytics.StartedGame();
}
