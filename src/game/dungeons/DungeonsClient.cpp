#include "game/dungeons/DungeonsClient.h"

#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/WaveRewardDrafter.h"
#include "game/requests/Answer.h"
#include "game/requests/BackendBroker.h"
#include "game/requests/Refusal.h"
#include "game/rewards/RewardApplier.h"
#include "game/rules/RewardSource.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/DungeonStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/wallet/ConsumeSource.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <algorithm>

namespace critters {

Task<> DungeonsClient::Initialize(CancellationToken cancellation) {
	co_await dataService.UntilReady(cancellation);
	dungeonStorage = dataService.Load<DungeonStorage>();
	rosterStorage = dataService.Load<RosterStorage>();
	tutorialStorage = dataService.Load<TutorialStorage>();
	OnPlayerProgress(dataService.Load<PlayerStorage>()->highestAchievedStage);
}

void DungeonsClient::OnPlayerProgress(const AreaIndex& highestAchievedStage) {
	auto& records = dungeonStorage->dungeonProgressMap;
	for (const auto& dungeon : dungeonsRepository.dungeonConfigs) {
		if (dungeon->unlockAreaIndex > highestAchievedStage || records.ValueOr(dungeon->id, nullptr)) continue;
		records.Set(dungeon->id, DungeonProgress::NewlyUnlocked());
		dataService.Save();
	}
}

DungeonProgress& DungeonsClient::ProgressOf(const std::string& dungeonId) const {
	return *dungeonStorage->dungeonProgressMap.At(dungeonId);
}

DungeonsClient::WaveRewards DungeonsClient::DraftRewards(const DungeonLevelId& run) {
	return drafter.DraftRewardPacks(dungeonsRepository.DifficultyOf(run), run.level);
}

DungeonEntryFee DungeonsClient::RunFeeOf(const DungeonLevelId& run) const {
	return dungeonsRepository.RunFeeOf(run, !tutorialStorage->freeDungeonPlayed);
}

std::string DungeonsClient::FindUnknownMember(const std::vector<std::string>& party) const {
	for (const std::string& uniqueId : party) {
		if (!IsBlank(uniqueId) && !rosterStorage->characters.Contains(uniqueId)) return uniqueId;
	}
	return {};
}

Task<BaseResponse<IDungeonClient::WaveRewards>> DungeonsClient::StartDungeon(
	const DungeonLevelId& run, const std::vector<std::string>& party, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<WaveRewards>>([&](auto& answer) {
		const std::string problem = FindStartProblem(run, party);
		if (!problem.empty()) return refuse(problem);

		DungeonProgress& progress = ProgressOf(run.dungeonId);
		dungeonRewards = StartedRun{run, DraftRewards(run)};
		++dungeonStorage->totalDungeonsPlayed;
		progress.selectedLevel = run.level;
		progress.SetPartyIds(party);
		progress.CountAttempt(run.difficulty, run.level);
		dataService.Save();
		answer.Succeed(dungeonRewards->rewards);
	});
}

std::string DungeonsClient::FindStartProblem(const DungeonLevelId& run, const std::vector<std::string>& party) {
	const DungeonEntryFee fee = RunFeeOf(run);
	const std::int64_t held = broker.Get(fee.currency);
	if (held < fee.cost) {
		return Format("Not enough {0} to start dungeon {1} at difficulty {2} and level {3} (needed {4}, available {5})",
			fee.currency, run.dungeonId, run.difficulty, run.level, fee.cost, held);
	}
	const std::string unknown = FindUnknownMember(party);
	if (unknown.empty()) return {};
	return Format("Character {0} not found in roster for dungeon {1} at difficulty {2} and level {3}", unknown,
		run.dungeonId, run.difficulty, run.level);
}

Task<BaseResponse<std::int32_t>> DungeonsClient::ClaimDungeonVictory(
	const DungeonLevelId& run, TimeSpan completionTime, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<std::int32_t>>([&](auto& answer) {
		if (!dungeonRewards || dungeonRewards->id != run) {
			return refuse(Format("Dungeon rewards mismatch for dungeon {0} at difficulty {1} and level {2}",
				run.dungeonId, run.difficulty, run.level));
		}
		const DungeonEntryFee fee = RunFeeOf(run);
		if (!broker.TryConsume(fee.currency, fee.cost, ConsumeSource::DungeonEntry)) {
			return refuse(
				Format("Failed to consume {0} {1} to claim victory for dungeon {2} at difficulty {3} and level {4}",
					fee.cost, fee.currency, run.dungeonId, run.difficulty, run.level));
		}
		tutorialStorage->freeDungeonPlayed = true;
		DungeonProgress& progress = ProgressOf(run.dungeonId);
		if (progress.IsCurrentLevel(run.difficulty, run.level)) {
			progress.currentLevel = progress.selectedLevel = dungeonsRepository.LevelAfter(run);
		}
		progress.RecordCompletionTime(run.difficulty, run.level, completionTime);

		const auto rewards = RewardPack::Combine(dungeonRewards->rewards);
		dungeonRewards.reset();
		const std::vector<std::string> party = progress.partyIds();
		rewardApplier.ApplyRewards(*rewards, RewardSource::Dungeon, false, &party);
		dataService.Save();
		answer.Succeed(rewards->GetStableHashCode());
	});
}

Task<BaseResponse<std::shared_ptr<RewardPack>>> DungeonsClient::SweepLastDungeon(
	const std::string& dungeonId, const std::vector<std::string>& party, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<std::shared_ptr<RewardPack>>>([&](auto& answer) {
		const std::string problem = FindSweepProblem(dungeonId, party);
		if (!problem.empty()) return refuse(problem);

		DungeonProgress& progress = ProgressOf(dungeonId);
		DungeonLevelId run{dungeonId, progress.currentDifficulty};
		run.level = dungeonsRepository.DifficultyOf(run).NearestLevel(progress.lastClearedLevel());
		const DungeonEntryFee fee = dungeonsRepository.EntryFeeOf(run);
		std::int64_t held = 0;
		if (!broker.TryConsume(fee.currency, fee.cost, ConsumeSource::DungeonEntry, held)) {
			return refuse(
				Format("Failed to consume {0} {1} to sweep dungeon {2} at difficulty {3} and level {4}, available: {5}",
					fee.cost, fee.currency, dungeonId, run.difficulty, run.level, held));
		}
		progress.SetPartyIds(party);
		const auto rewards = RewardPack::Combine(DraftRewards(run));
		rewardApplier.ApplyRewards(*rewards, RewardSource::DungeonSweep, false, &party);
		dataService.Save();
		answer.Succeed(rewards);
	});
}

std::string DungeonsClient::FindSweepProblem(const std::string& dungeonId, const std::vector<std::string>& party) {
	const auto progress = dungeonStorage->dungeonProgressMap.ValueOr(dungeonId, nullptr);
	if (!progress) return "Dungeon " + dungeonId + " not found in storage for sweeping";
	if (progress->lastClearedLevel() < 0) return "No completed levels found for dungeon " + dungeonId + " to sweep";
	const std::string unknown = FindUnknownMember(party);
	if (!unknown.empty()) return "Character " + unknown + " not found in roster for dungeon sweeping " + dungeonId;
	if (std::ranges::all_of(party, IsBlank)) return "No party members provided for dungeon sweeping " + dungeonId;
	return {};
}

} // namespace critters
