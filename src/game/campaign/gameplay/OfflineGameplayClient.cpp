#include "game/campaign/gameplay/OfflineGameplayClient.h"

#include "game/account/ServerCohortHelpers.h"
#include "game/battle/DefaultBattle.h"
#include "game/campaign/IProgressHandler.h"
#include "game/campaign/StageProgress.h"
#include "game/campaign/gameplay/BattleGenerator.h"
#include "game/campaign/gameplay/ScriptedCaptures.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/logging/AppLogger.h"
#include "game/requests/Answer.h"
#include "game/requests/BackendBroker.h"
#include "game/requests/Refusal.h"
#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/RosterCapacity.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/Rarity.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/wallet/ConsumeSource.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

namespace {

// The first-time tutorials end when the boss of this stage is defeated.
constexpr AreaIndex LastFtueStage{0, 0, 4};

} // namespace

Task<> OfflineGameplayClient::Initialize(CancellationToken cancellation) {
	co_await dataService.UntilReady(cancellation);
	playerStorage = dataService.Load<PlayerStorage>();
	tutorialStorage = dataService.Load<TutorialStorage>();
	rosterStorage = dataService.Load<RosterStorage>();
	dexStorage = dataService.Load<CritterDexStorage>();
	if (IsBlank(playerStorage->serverId.value_or(""))) {
		playerStorage->serverId = ServerCohortHelpers::PickServerId(playerStorage->highestAchievedStage);
	}
}

StageProgress OfflineGameplayClient::savedProgress() const {
	return {playerStorage->highestAchievedStage, playerStorage->currentStage, playerStorage->progressInLatestArea};
}

template<class Response>
void OfflineGameplayClient::Commit(Response& answer) {
	dataService.Save();
	answer.progressInLatestArea = playerStorage->progressInLatestArea;
	answer.highestAchievedStage = playerStorage->highestAchievedStage;
	answer.Succeed();
}

Task<AreaBattlesResponse> OfflineGameplayClient::FetchAreaBattles(CancellationToken) {
	return Answer<AreaBattlesResponse>([&](auto& answer) {
		GenerateAreaBattles(answer);
		answer.Succeed();
	});
}

Task<BaseResponse<BattleBatch>> OfflineGameplayClient::FetchBattleBatch(CancellationToken) {
	return Answer<BaseResponse<BattleBatch>>([&](auto& answer) { answer.Succeed(HandOutBatch()); });
}

BattleBatch OfflineGameplayClient::HandOutBatch() {
	BattleBatch batch = generator.GenerateDefaultBattleBatch(savedProgress());
	for (const auto& battle : batch) battles.Set(battle->battleId, battle);
	return batch;
}

void OfflineGameplayClient::GenerateAreaBattles(AreaBattlesResponse& answer) {
	answer.battlesBatch = HandOutBatch();
	answer.bossBattle = generator.GenerateBossBattle(playerStorage->currentStage);
	battles.Set(answer.bossBattle->battleId, answer.bossBattle);
}

std::shared_ptr<DefaultBattle> OfflineGameplayClient::FindBattle(
	const std::string& battleId, BaseResponse<>& answer, const Refusal& refuse) {
	if (auto battle = battles.ValueOr(battleId, nullptr)) {
		if (battle->capturableCharacter) ScriptedCaptures::MarkAsMet(*tutorialStorage, battle->stage);
		return battle;
	}
	refuse.Named("Battle not found: " + battleId);
	answer.code = AnswerCode::NotFound;
	return nullptr;
}

Task<BattleResponse> OfflineGameplayClient::WinBattle(const std::string& battleId, CancellationToken) {
	const Refusal refuse;
	return Answer<BattleResponse>([&](auto& answer) {
		const auto battle = FindBattle(battleId, answer, refuse);
		if (!battle) return;
		if (battle->rewards) rewardApplier.ApplyRewards(*battle->rewards, SourceOfRewards(battle->stage));
		IncreasePlayerProgress(*battle);
		battles.Remove(battleId);
		Commit(answer);
	});
}

RewardSource OfflineGameplayClient::SourceOfRewards(const AreaIndex& stage) const {
	if (stage.captureStage) return RewardSource::BattleCaptureReward;
	if (stage.bossStage) return RewardSource::BattleBossReward;
	return savedProgress().isFarming() ? RewardSource::BattleFarmReward : RewardSource::BattleWaveReward;
}

void OfflineGameplayClient::IncreasePlayerProgress(const DefaultBattle& battle) {
	const StageProgress before = savedProgress();
	if (!before.CountsVictory(battle.stage)) return;
	const StageProgress after = before.AfterVictory(battle.stage, battle.waveIndex, areasManager);
	playerStorage->highestAchievedStage = after.highestAchievedStage;
	playerStorage->currentStage = after.currentStage;
	playerStorage->progressInLatestArea = after.progress;
	if (after.highestAchievedStage != before.highestAchievedStage) {
		ScriptedCaptures::MarkAsMet(*tutorialStorage, before.highestAchievedStage); // or passed by
		for (const auto& handler : progressHandlers) handler->OnPlayerProgress(after.highestAchievedStage);
	}
	if (after.highestAchievedStage > LastFtueStage) tutorialStorage->ftueCompleted = true;

	++playerStorage->totalWins;
	++playerStorage->consecutiveWins;
	playerStorage->consecutiveLosses = 0;
	playerStorage->trialNumber = 0;
}

Task<BattleResponse> OfflineGameplayClient::LoseBattle(const std::string& battleId, CancellationToken) {
	const Refusal refuse;
	return Answer<BattleResponse>([&](auto& answer) {
		const auto battle = FindBattle(battleId, answer, refuse);
		if (!battle) return;
		DecreasePlayerProgress(*battle);
		++playerStorage->trialNumber;
		++playerStorage->consecutiveLosses;
		playerStorage->consecutiveWins = 0;
		if (!battle->stage.bossStage) battles.Remove(battleId);
		Commit(answer);
	});
}

void OfflineGameplayClient::DecreasePlayerProgress(const DefaultBattle& battle) {
	const StageProgress before = savedProgress();
	if (!before.CountsDefeat(battle.stage)) {
		return AppLogger::BreadCrumb(
			"[Backend] " + StageProgress::DescribeHarmlessDefeat(battle.battleId, battle.stage));
	}
	playerStorage->progressInLatestArea = before.ProgressAfterDefeat(battle.stage, economy);
}

Task<BaseResponse<>> OfflineGameplayClient::SkipBattles(const std::vector<std::string>& battleIds, CancellationToken) {
	return Answer<BaseResponse<>>([&](auto& answer) {
		for (const std::string& id : battleIds) battles.Remove(id);
		dataService.Save();
		answer.Succeed();
	});
}

Task<BaseResponse<std::string>> OfflineGameplayClient::CaptureCritter(const std::string& battleId, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<std::string>>([&](auto& answer) {
		const auto battle = FindBattle(battleId, answer, refuse);
		if (!battle) return;
		if (!battle->capturableCharacter) {
			answer.code = AnswerCode::NotFound;
			return refuse.Named("No capturable character in battle: " + battleId);
		}
		const std::string problem = TryTame(*battle->capturableCharacter);
		if (!problem.empty()) return refuse.Named(problem);

		tutorialStorage->firstCritterCaptured = true;
		battles.Remove(battleId);
		dataService.Save();
		answer.Succeed(battle->capturableCharacter->uniqueId());
	});
}

std::string OfflineGameplayClient::TryTame(const CharacterInstance& critter) {
	const auto held = static_cast<std::int32_t>(rosterStorage->characters.size());
	const std::int32_t slots = RosterCapacity(economy, rosterStorage->rosterExpansions);
	if (held >= slots) return Format("Not enough roster space: {0}/{1}", held, slots);

	const auto species = characterRepository.characters.ValueOr(critter.informationId(), nullptr);
	if (!species) return "Character information not found: " + critter.informationId();
	const CharacterAge age = AgeByRank(species->rarity, critter.rank());
	if (!IsDefined(age)) throw ArgumentException(Format("Unsupported captured character age: {0}", age));
	if (!backendBroker.Has(ItemType::TamingCharm, 1)) return "Not enough taming charms: required 1";

	const auto entry = dexStorage->GetEntry(species->id);
	bool& isCaptured = IsBaby(age) ? entry->babyCaptured : entry->adultCaptured;
	if (!backendBroker.TryAddCharacter(critter, !isCaptured, RewardSource::CharacterCapture)) {
		return "Character with ID already exists in roster: " + critter.uniqueId();
	}
	isCaptured = true;
	backendBroker.TryConsume(ItemType::TamingCharm, 1, ConsumeSource::CharacterCapture);
	return {};
}

Task<ResetProgressResponse> OfflineGameplayClient::ResetProgress(CancellationToken) {
	return Answer<ResetProgressResponse>([&](auto& answer) {
		battles.Clear();
		if (savedProgress().IsLostByReset()) playerStorage->progressInLatestArea = 0;
		GenerateAreaBattles(answer);
		Commit(answer);
	});
}

Task<BaseResponse<>> OfflineGameplayClient::SetSelectedStage(const AreaIndex& stage, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<>>([&](auto& answer) {
		if (stage > playerStorage->highestAchievedStage) {
			return refuse.Named(
				Format("Stage not unlocked: {0}, highest achieved: {1}", stage, playerStorage->highestAchievedStage));
		}
		if (savedProgress().IsLostBySelecting(stage)) playerStorage->progressInLatestArea = 0;
		playerStorage->currentStage = stage;
		dataService.Save();
		answer.Succeed();
	});
}

} // namespace critters
