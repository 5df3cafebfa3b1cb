#include "game/dungeons/DungeonService.h"

#include "game/analytics/Analytics.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/IDungeonClient.h"
#include "game/dungeons/IDungeonWriter.h"
#include "game/equipment/EquipmentSet.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/events/QuestEvents.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IBrokerWriter.h"
#include "game/requests/RequestException.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/RewardSource.h"
#include "game/tutorials/ITutorialWriter.h"
#include "game/wallet/ConsumeSource.h"
#include "velmora/base/text/Text.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

DungeonService::DungeonService(ServiceContext& context, const Economy& economy, IDungeonWriter& dungeonCache,
	const DungeonsRepository& dungeonsRepository, IEquipmentsReader& equipmentsCache, IDungeonClient& client,
	IRewarderService& rewarderService, IRosterReader& rosterCache, IGameplayReader& gameplayCache,
	IPlayerCacheReader& playerCache, ITutorialWriter& tutorialCache, IBrokerWriter& broker)
	: BaseService("DungeonService", context),
	  economy(economy),
	  dungeonCache(dungeonCache),
	  dungeonsRepository(dungeonsRepository),
	  equipmentsCache(equipmentsCache),
	  client(client),
	  rewarderService(rewarderService),
	  rosterCache(rosterCache),
	  gameplayCache(gameplayCache),
	  playerCache(playerCache),
	  tutorialCache(tutorialCache),
	  broker(broker) {
	disposables.AddPart(onPartyChangedEvent);
}

void DungeonService::Initialize() {
	disposables.Add(playerCache.highestAchievedStageBinder().BindAndInvoke(this, &DungeonService::OnPlayerProgress));
}

void DungeonService::OnPlayerProgress(const AreaIndex& highestAchievedStage) {
	for (const auto& dungeon : dungeonsRepository.dungeonConfigs) {
		if (dungeon->unlockAreaIndex <= highestAchievedStage) dungeonCache.UnlockDungeon(dungeon->id, dungeon->enabled);
	}
}

Task<> DungeonService::PrepareDungeon(std::string dungeonId, std::int32_t dungeonDifficulty, std::int32_t dungeonLevel,
	std::vector<std::string> party, DungeonEntryMode entryMode, CancellationToken cancellation) {
	const DungeonLevelId run{dungeonId, dungeonDifficulty, dungeonLevel};
	if (!CanEnter(run)) {
		RestartGame(RequestException(AnswerCode::Mismatch));
		co_return;
	}
	const auto answer = co_await client.StartDungeon(run, party, cancellation);
	if (!Accept(answer)) co_return;

	dungeonCache.SetSelectedDungeon(dungeonId, dungeonDifficulty, dungeonLevel, party, answer.value);
	onPartyChangedEvent.Trigger();
	dungeonCache.StartDungeon(entryMode);
	analytics.DungeonStart(*this);
	SetSelectedParty(std::move(party));
}

bool DungeonService::CanEnter(const DungeonLevelId& run) {
	if (!dungeonsRepository.Contains(run) || !dungeonCache.GetDungeonProgress(run.dungeonId)) return false;
	const DungeonEntryFee fee = RunFeeOf(run);
	return broker.Get(fee.currency) >= fee.cost;
}

DungeonEntryFee DungeonService::RunFeeOf(const DungeonLevelId& run) const {
	return dungeonsRepository.RunFeeOf(run, isNextRunFree());
}

bool DungeonService::isNextRunFree() const { return !tutorialCache.freeDungeonPlayed(); }

bool DungeonService::TryPay(const DungeonEntryFee& fee) {
	return broker.TryConsume(fee.currency, fee.cost, ConsumeSource::DungeonEntry);
}

void DungeonService::SetSelectedParty(std::vector<std::string> party) {
	dungeonCache.SetSelectedDungeon(dungeonCache.selectedDungeonId(), dungeonCache.selectedDungeonDifficulty(),
		dungeonCache.selectedDungeonLevel(), std::move(party), dungeonCache.waveRewards());
	onPartyChangedEvent.Trigger();
}

void DungeonService::SetDungeonResult(bool victory) {
	dungeonCache.SetDungeonResult(victory ? DungeonResult::Victory : DungeonResult::Defeat);
}

void DungeonService::OnDungeonDefeat() {
	dungeonCache.SetDungeonResult(DungeonResult::None);
	analytics.DungeonEnd(*this, Analytics::DungeonResult::Defeat);
}

void DungeonService::LeaveDungeon() {
	if (dungeonCache.dungeonFinished()) return;
	dungeonCache.LeaveDungeon();
	analytics.DungeonEnd(*this, Analytics::DungeonResult::Quit);
}

std::optional<RewardPack::Rewards> DungeonService::ClaimDungeonVictory() {
	dungeonCache.SetDungeonResult(DungeonResult::None);
	const DungeonLevelId run{dungeonCache.selectedDungeonId(), dungeonCache.selectedDungeonDifficulty(),
		dungeonCache.selectedDungeonLevel()};
	if (!dungeonsRepository.Contains(run) || !TryPay(RunFeeOf(run))) {
		RestartGame(RequestException(AnswerCode::Mismatch));
		return std::nullopt;
	}
	tutorialCache.SetFreeDungeonEntryClaimed();
	const auto rewards = RewardPack::Combine(dungeonCache.waveRewards());
	ApplyRewards(*rewards);
	const TimeSpan completionTime = gameplayCache.battleTimerBinder().value();
	dungeonCache.RecordCompletionTime(completionTime);
	OpenNextLevel(run);
	QuestEvents::TriggerDungeonVictory(run.dungeonId, run.difficulty, run.level);

	Expect(client.ClaimDungeonVictory(run, completionTime, disposeToken()), rewards->GetStableHashCode());
	analytics.DungeonEnd(*this, Analytics::DungeonResult::Victory);
	return rewards->list();
}

void DungeonService::OpenNextLevel(const DungeonLevelId& cleared) {
	if (!dungeonCache.GetDungeonProgress(cleared.dungeonId)->IsCurrentLevel(cleared.difficulty, cleared.level)) return;
	dungeonCache.SetDungeonProgress(cleared.dungeonId, cleared.difficulty, dungeonsRepository.LevelAfter(cleared));
	dungeonCache.NotifyDungeonProgressChanged();
}

// Equipment of a set that is full is converted into coins, as the backend does in the save.
void DungeonService::ApplyRewards(const RewardPack& rewards) {
	const auto capped = rewards.WithoutExceedingEquipment(
		economy, [this](EquipmentSet::SetEffect set) { return equipmentsCache.GetCountBinder(set).value(); });
	rewarderService.ApplyRewardPack(capped.get(), RewardSource::Dungeon, &dungeonCache.selectedParty());
}

Task<std::shared_ptr<RewardPack>> DungeonService::SweepDungeon(
	std::string dungeonId, std::vector<std::string> party, CancellationToken cancellation) {
	const auto progress = dungeonCache.GetDungeonProgress(dungeonId);
	DungeonLevelId run = progress ? DungeonLevelId{dungeonId, progress->currentDifficulty} : DungeonLevelId();
	if (dungeonsRepository.Contains(run))
		run.level = dungeonsRepository.DifficultyOf(run).NearestLevel(progress->lastClearedLevel());
	if (!dungeonsRepository.Contains(run) || !TryPay(dungeonsRepository.EntryFeeOf(run))) {
		RestartGame(RequestException(AnswerCode::Mismatch));
		co_return nullptr;
	}
	const auto answer = co_await client.SweepLastDungeon(dungeonId, party, cancellation);
	if (!Accept(answer)) co_return nullptr;

	const std::int32_t selected = dungeonsRepository.DifficultyOf(run).NearestLevel(progress->selectedLevel);
	dungeonCache.SetSelectedDungeon(dungeonId, run.difficulty, selected, std::move(party), {});
	onPartyChangedEvent.Trigger();
	ApplyRewards(*answer.value);
	QuestEvents::TriggerDungeonVictory(dungeonId, run.difficulty, run.level);
	co_return answer.value;
}

std::shared_ptr<NewCharacterHandler> DungeonService::GetPartyMember(std::int32_t index) const {
	const std::vector<std::string>& party = dungeonCache.selectedParty();
	if (index < 0 || index >= std::ssize(party) || IsBlank(party[index])) return nullptr;
	return rosterCache.GetCharacterHandler(party[index]);
}

IPartyProvider::Party DungeonService::GetParty() {
	Party party;
	for (std::int32_t index = 0; index < std::ssize(party); ++index) party[index] = GetPartyMember(index);
	return party;
}

} // namespace critters
