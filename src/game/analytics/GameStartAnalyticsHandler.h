#pragma once

#include "velmora/base/Owned.h"

namespace critters {

class Analytics;
class IBrokerReader;
class IPlayerCacheReader;
class IRosterReader;

// Reports the player's progress and possessions when the game starts.
class GameStartAnalyticsHandler : public Owned {
public:
	GameStartAnalyticsHandler(
		Analytics& analytics, IBrokerReader& broker, const IPlayerCacheReader& playerCache, const IRosterReader& roster)
		: analytics(analytics), broker(broker), playerCache(playerCache), roster(roster) {}

	void Handle();

private:
	Analytics& analytics;
	IBrokerReader& broker;
	const IPlayerCacheReader& playerCache;
	const IRosterReader& roster;
};

} // namespace critters
