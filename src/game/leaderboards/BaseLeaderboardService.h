#pragma once

#include "game/leaderboards/Leaderboard.h"
#include "game/profiles/IPlayerProfilesReader.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class LeaderboardContext;

// One leaderboard, in its global variant and in that of the player's weekly server. It posts the player's score when
// that changes, corrects the posted one at the start, and loads the best players with their profiles into the cache. A
// derived class gives the name and the score. Nothing that fails here restarts the game, and nothing is retried.
class BaseLeaderboardService : public BaseService, public IInitializableFeature {
public:
	// The rank of the player's own entry when the server did not tell it.
	static constexpr std::int32_t UnknownRank = -2;

	void Initialize() override;

	// Ends when the board is in the cache, or at once when it is fresh or loading already.
	Task<> Fetch(LeaderboardType type);
	// With the score and the profile as they are on this device.
	LeaderboardEntry GetMyEntry(std::int32_t rank) const;

	// The key of the board in the cache, fixed at the start.
	const LeaderboardId& leaderboardIdStructure() const { return idStructure; }
	// The ids under which requests go out, made anew each time.
	std::string globalLeaderboardId() const;
	std::string serverLeaderboardId() const;
	std::string GetTargetLeaderboardId(LeaderboardType type) const;
	LeaderboardId GetIdStruct() const { return {globalLeaderboardId(), serverLeaderboardId()}; }

protected:
	BaseLeaderboardService(std::string name, ServiceContext& context, LeaderboardContext& boards)
		: BaseService(std::move(name), context), boards(boards) {}

	virtual const char* leaderboardId() const = 0;
	virtual std::int64_t score() const = 0;
	virtual std::int32_t topN() const { return 100; }
	virtual bool updateServerScore() const { return true; }
	virtual bool updateGlobalScore() const { return true; }
	// The player's weekly server is known: from now on the score is followed.
	virtual void SetupLeaderboard() = 0;

	// Posts to every variant, without waiting.
	void UpdateScore(std::int64_t newScore);
	// Posts only when a variant holds another score.
	void SyncScore(std::int64_t myScore);

	LeaderboardContext& boards;

private:
	using Profiles = IPlayerProfilesReader::Profiles;

	std::string myAccountId() const;
	std::vector<LeaderboardType> EnabledTypes() const;
	Task<> PostScore(LeaderboardType type, std::string entityId, std::int64_t newScore);
	Task<> SyncScore(std::int64_t myScore, LeaderboardType type);

	// Without entries when the page could not be read.
	Task<Leaderboard> Load(LeaderboardType type, std::string targetId);
	Task<Profiles> FetchProfiles(std::vector<std::string> accountIds);
	// Made up when none was fetched.
	std::shared_ptr<EnrichedPlayerProfile> ProfileOf(const std::string& accountId, const Profiles& profiles) const;
	Task<std::int32_t> FetchMyRank(std::string targetId);

	LeaderboardId idStructure;
};
