#pragma once

#include "base/Owned.h"

class CharacterRepository;
class ILeaderboardClient;
class ILeaderboardsWriter;
class IPlayerCacheReader;
class IPlayerProfileReader;
class PlayerProfileService;
namespace Velmora {
class IPlatformIdentification;
} // namespace Velmora

// The dependencies that all leaderboard services share.
class LeaderboardContext : public Owned {
public:
	LeaderboardContext(Velmora::IPlatformIdentification& platId, IPlayerCacheReader& playerCache,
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

	Velmora::IPlatformIdentification& platId;
	IPlayerCacheReader& playerCache;
	IPlayerProfileReader& playerProfileCache;
	ILeaderboardClient& client;
	PlayerProfileService& playerProfileService;
	ILeaderboardsWriter& cache;
	const CharacterRepository& characterRepository;
};
