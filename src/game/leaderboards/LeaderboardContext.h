#pragma once

#include "velmora/base/Owned.h"

namespace velmora {
class IPlatformIdentification;
}

namespace critters {

class CharacterRepository;
class ILeaderboardClient;
class ILeaderboardsWriter;
class IPlayerCacheReader;
class IPlayerProfileReader;
class PlayerProfileService;

// The dependencies that all leaderboard services share.
class LeaderboardContext : public Owned {
public:
	LeaderboardContext(IPlatformIdentification& platId, IPlayerCacheReader& playerCache,
		IPlayerProfileReader& playerProfileCache, ILeaderboardClient& client,
		PlayerProfileService& playerProfileService, ILeaderboardsWriter& cache,
		const CharacterRepository& characterRepository)
		: platId(platId),
		  playerCache(playerCache),
		  playerProfileCache(playerProfileCache),
		  client(client),
		  playerProfileService(playerProfileService),
		  cache(cache),
		  characterRepository(characterRepository) {}

	IPlatformIdentification& platId;
	IPlayerCacheReader& playerCache;
	IPlayerProfileReader& playerProfileCache;
	ILeaderboardClient& client;
	PlayerProfileService& playerProfileService;
	ILeaderboardsWriter& cache;
	const CharacterRepository& characterRepository;
};

} // namespace critters
