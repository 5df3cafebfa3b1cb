#pragma once

#include "game/leaderboards/Leaderboard.h"
#include "game/profiles/IPlayerProfilesReader.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace critters {

class LeaderboardContext;

// Runs one leaderboard, in a global variant and one for the player's weekly server. It posts the player's score when
// that changes, corrects the posted score at the start, and loads the best players and their profiles into the cache. A
// derived class provides the name and the score. Failures neither restart the game nor are retried.
class BaseLeaderboardService : public BaseService, public IInitializableFeature {
public:
	// The rank of the player's own entry if the server did not return it.
	static constexpr std::int32_t UnknownRank = -2;

	void Initialize() override;

	// Completes when the board is in the cache, or at once when it is up to date or being loaded.
	Task<> Fetch(LeaderboardType type);
	// Uses the score and the profile on this device.
	LeaderboardEntry GetMyEntry(std::int32_t rank) const;

	// The board's key in the cache, which does not change during a session.
	const LeaderboardId& leaderboardIdStructure() const { return idStructure; }
	// The current ids on the server, built on each call.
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
	// Called when the player's weekly server is known. Starts to follow the score.
	virtual void SetupLeaderboard() = 0;

	// Posts the score to all variants, without waiting for the answers.
	void UpdateScore(std::int64_t newScore);
	// Posts the score to the variants that hold a different one.
	void SyncScore(std::int64_t myScore);

	LeaderboardContext& boards;

private:
	using Profiles = IPlayerProfilesReader::Profiles;

	std::string myAccountId() const;
	std::vector<LeaderboardType> EnabledTypes() const;
	Task<> PostScore(LeaderboardType type, std::string entityId, std::int64_t newScore);
	Task<> SyncScore(std::int64_t myScore, LeaderboardType type);

	// Returns no entries when the page could not be loaded.
	Task<Leaderboard> Load(LeaderboardType type, std::string targetId);
	Task<Profiles> FetchProfiles(std::vector<std::string> accountIds);
	// Creates a placeholder when no profile was fetched.
	std::shared_ptr<EnrichedPlayerProfile> ProfileOf(const std::string& accountId, const Profiles& profiles) const;
	Task<std::int32_t> FetchMyRank(std::string targetId);

	LeaderboardId idStructure;
};

} // namespace critters
