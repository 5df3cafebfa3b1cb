#include "game/fuzz/RandomPlayer.h"

#include "game/afk/AfkService.h"
#include "game/afk/IAfkRewardsReader.h"
#include "game/battle/DefaultBattle.h"
#include "game/campaign/StageProgress.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/events/QuestEvents.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/quests/DailyQuestsService.h"
#include "game/requests/IBrokerWriter.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/RosterService.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/TutorialService.h"

// The moves about the campaign, dungeons, quests, time away, unlocks and tutorials.

void RandomPlayer::Fight() {
	GameplayService& campaign = Get<GameplayService>();
	const IPlayerCacheReader& player = Get<IPlayerCacheReader>();
	const bool isBoss = player.IsInHighestAchievedStage() && player.progressInLatestStage() >= StageProgress::Full;
	const auto battle = isBoss ? campaign.StartBossBattle() : Get<IGameplayReader>().GetBattle();
	if (battle->capturableCharacter && !OneIn(4)) return Capture();

	Request(true, {.gives = true}, [&] {
		if (OneIn(12)) {
			campaign.LoseBattle();
		} else {
			QuestEvents::TriggerEnemyDefeated();
			const auto moveOn = campaign.WinBattle();
			Show(battle->rewards);
			moveOn();
			if (isBoss && battle->stage.level == AreaIndex::LastLevel) QuestEvents::TriggerAreaCompleted(battle->stage);
			if (isBoss) campaign.FetchAreaBattles().Forget();
		}
		Pass(10);
	});
}

void RandomPlayer::Capture() {
	Request(HasRoom() && Has(ItemType::TamingCharm, 1), {.gives = true}, [&] {
		if (const auto join = Get<GameplayService>().CaptureCritter()) join();
		if (Get<IGameplayReader>().availableBattles() == 0) Get<GameplayService>().FetchAreaBattles().Forget();
		Pass(0);
	});
}

void RandomPlayer::Travel() {
	const AreaIndex highest = Get<IPlayerCacheReader>().highestAchievedStage();
	const bool isFarming = !Get<IPlayerCacheReader>().IsInHighestAchievedStage();
	// The next area is locked; the map offers none beyond the last.
	const int areas = std::min(highest.area + 1, int{AreaIndex::LastArea}) + 1;
	const AreaIndex stage = isFarming || OneIn(2) ? highest : AreaIndex(0, Below(areas), Below(7));
	Request(stage <= highest, {}, [&] {
		Get<GameplayService>().SelectStage(stage, {}).Forget();
		Pass(stage <= highest ? 1 : 0);
		Get<GameplayService>().ResetProgress({}).Forget();
		Pass(0);
	});
}

void RandomPlayer::RunDungeon() {
	const std::string id = AnyOf(Get<DungeonsRepository>().dungeonConfigs)->id;
	const auto progress = Get<IDungeonReader>().GetDungeonProgress(id);
	const DungeonLevelId run{id, 0, progress ? std::max(progress->currentLevel - OneIn(3), 0) : 0};
	const DungeonEntryFee fee = Get<DungeonsRepository>().RunFeeOf(run, Get<DungeonService>().isNextRunFree());
	Request(progress && Has(fee.currency, fee.cost), {.gives = true}, [&] {
		DungeonService& dungeons = Get<DungeonService>();
		dungeons.PrepareDungeon(id, 0, run.level, IdsOf(PickCritters(3)), DungeonEntryMode::GameMode, {}).result();
		if (!restartReason.empty()) return;
		if (OneIn(4))
			dungeons.LeaveDungeon();
		else
			dungeons.ClaimDungeonVictory();
	});
}

void RandomPlayer::Sweep() {
	const std::string id = AnyOf(Get<DungeonsRepository>().dungeonConfigs)->id;
	const auto progress = Get<IDungeonReader>().GetDungeonProgress(id);
	const int level = progress ? progress->lastClearedLevel() : -1;
	const DungeonEntryFee fee = Get<DungeonsRepository>().EntryFeeOf({id, 0, std::max(level, 0)});
	Request(level >= 0 && Has(fee.currency, fee.cost), {.gives = true},
		[&] { Get<DungeonService>().SweepDungeon(id, IdsOf(PickCritters(3)), {}).result(); });
}

void RandomPlayer::CollectQuest() {
	DailyQuestsService& quests = Get<DailyQuestsService>();
	Request(true, {.gives = true}, [&] {
		quests.CompleteNextQuest({}).result();
		bool areAllCollected = true;
		for (const auto& [quest, progress] : quests.GetOnGoingQuests()) {
			if (progress->score >= quest.targetScore) Show(quests.TryCollectQuest(quest.id()));
			areAllCollected &= progress->isCollected;
		}
		if (areAllCollected) Show(quests.TryCollectFinalQuest());
	});
}

void RandomPlayer::CollectTimeAway() {
	Get<AfkService>().CheckAfkRewards();
	if (!Get<IAfkRewardsReader>().hasAfkRewards().value()) return;
	Request(true, {.gives = true}, [&] {
		OrderedSet<std::string> sold;
		for (const Relic& relic : Get<IAfkRewardsReader>().GetEquipmentRewards()) {
			if (!OneIn(2)) continue;
			sold.Add(relic->uniqueId());
			const std::int64_t price = Get<Economy>().EquipmentSellPrice(relic->rank());
			Get<IBrokerWriter>().Add(ItemType::SoftCurrency, price, RewardSource::Afk);
		}
		Show(Get<AfkService>().GetAfkRewardPack(sold));
	});
}

void RandomPlayer::CollectFeatureReward() {
	FeaturesUnlockService& features = Get<FeaturesUnlockService>();
	Request(true, {.gives = true},
		[&] { Show(features.CollectFeatureReward(AnyOf(features.GetAllFeatures())->featureType)); });
}

void RandomPlayer::Learn() {
	TutorialService& tutorials = Get<TutorialService>();
	if (OneIn(3)) {
		return Request(
			!Get<ITutorialReader>().evolutionConsumablesClaimed(), {}, [&] { tutorials.ClaimEvolutionConsumables(); });
	}
	Request(true, {}, [&] {
		tutorials.SetTutorialProgress(AnyOf<std::string>({"first", "second"}), static_cast<std::int8_t>(Below(5)));
		if (OneIn(20)) tutorials.SkipFtue();
		if (OneIn(4))
			Get<RosterService>().SetLevelCap(3);
		else
			Get<RosterService>().RemoveLevelCap();
	});
}
