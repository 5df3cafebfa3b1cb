#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/IProgressHandler.h"
#include "game/dungeons/DungeonLevelId.h"
#include "game/dungeons/IDungeonClient.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IClient.h"
#include "game/rewards/RewardPack.h"
#include "velmora/base/Owned.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace critters {

class BackendBroker;
class DataPersistenceService;
class DungeonStorage;
class RewardApplier;
class RosterStorage;
class TutorialStorage;
class WaveRewardDrafter;
struct DungeonEntryFee;
struct DungeonProgress;
struct DungeonsRepository;

// Runs the dungeons on this device, against the save. It draws a run's rewards when the run starts, and keeps them in
// memory until the victory is claimed. It also unlocks dungeons as the campaign progresses.
class DungeonsClient : public Owned, public IDungeonClient, public IClient, public IProgressHandler {
public:
	DungeonsClient(DataPersistenceService& dataService, const DungeonsRepository& dungeonsRepository,
		WaveRewardDrafter& drafter, RewardApplier& rewardApplier, BackendBroker& broker)
		: dataService(dataService),
		  dungeonsRepository(dungeonsRepository),
		  drafter(drafter),
		  rewardApplier(rewardApplier),
		  broker(broker) {}

	Task<> Initialize(CancellationToken cancellation) override;
	void OnPlayerProgress(const AreaIndex& highestAchievedStage) override;

	Task<BaseResponse<WaveRewards>> StartDungeon(
		const DungeonLevelId& run, const std::vector<std::string>& party, CancellationToken) override;
	Task<BaseResponse<std::int32_t>> ClaimDungeonVictory(
		const DungeonLevelId& run, TimeSpan completionTime, CancellationToken) override;
	Task<BaseResponse<std::shared_ptr<RewardPack>>> SweepLastDungeon(
		const std::string& dungeonId, const std::vector<std::string>& party, CancellationToken) override;

private:
	struct StartedRun {
		DungeonLevelId id;
		WaveRewards rewards;
	};

	// Both return the reason to refuse the request, or an empty text when it is valid.
	std::string FindStartProblem(const DungeonLevelId& run, const std::vector<std::string>& party);
	std::string FindSweepProblem(const std::string& dungeonId, const std::vector<std::string>& party);
	// The first id of the party that is not in the roster; empty when all are.
	std::string FindUnknownMember(const std::vector<std::string>& party) const;
	DungeonEntryFee RunFeeOf(const DungeonLevelId& run) const;
	DungeonProgress& ProgressOf(const std::string& dungeonId) const;
	WaveRewards DraftRewards(const DungeonLevelId& run);

	DataPersistenceService& dataService;
	const DungeonsRepository& dungeonsRepository;
	WaveRewardDrafter& drafter;
	RewardApplier& rewardApplier;
	BackendBroker& broker;

	std::shared_ptr<DungeonStorage> dungeonStorage;
	std::shared_ptr<RosterStorage> rosterStorage;
	std::shared_ptr<TutorialStorage> tutorialStorage;
	std::optional<StartedRun> dungeonRewards;
};

} // namespace critters
