#include "game/campaign/gameplay/GameplayService.h"
#include "game/battle/DefaultBattle.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/BattleGenerator.h"
#include "game/campaign/gameplay/IGameplayClient.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/Gender.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/events/QuestEvents.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IFeaturesUnlockReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/requests/BaseResponse.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/RewardSource.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/wallet/ItemType.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/Cancellation.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <utility>

namespace {

class GameplayServiceTest : public GameServicesFixture {
protected:
	GameplayService& service() { return Get<GameplayService>(); }
	IGameplayReader& gameplay() { return Get<IGameplayReader>(); }
	IPlayerCacheReader& player() { return Get<IPlayerCacheReader>(); }

	void StartAt(AreaIndex highest, AreaIndex current, std::int32_t progress = 0) {
		Saved<PlayerStorage>().highestAchievedStage = highest;
		Saved<PlayerStorage>().currentStage = current;
		Saved<PlayerStorage>().progressInLatestArea = progress;
		Get<DataPersistenceService>().Save();
		Reopen();
		service().Initialize().Forget();
		Pass(0);
	}
	// As the campaign's flow does. The animation comes before the update.
	void Win(const std::function<void()>& animation = [] {}) {
		const auto battle = gameplay().GetBattle();
		const auto update = service().WinBattle();
		Get<IRewarderService>().ApplyRewardPack(battle->rewards.get(), RewardSource::BattleWaveReward);
		animation();
		update();
		Pass(0);
	}
	std::string Standing() {
		return Format(
			"{0} {1} {2}", player().highestAchievedStage(), player().currentStage(), player().progressInLatestStage());
	}
	BattleBatch DrawBatch() { return Get<IGameplayClient>().FetchBattleBatch({}).result().value; }
};

} // namespace

TEST_F(GameplayServiceTest, WavesFillTheProgressAndTheBossOpensTheNextStage) {
	StartAt({0, 0, 4}, {0, 0, 4});
	int victories = 0;
	QuestEvents::onBattleWon.Bind([&victories] { ++victories; });
	for (int wave = 0; wave < 30; ++wave) Win();
	EXPECT_EQ(Standing(), "0-0-4 0-0-4 100");
	EXPECT_FALSE(Saved<TutorialStorage>().ftueCompleted);

	service().StartBossBattle();
	service().LoseBattle();
	EXPECT_EQ(Standing(), "0-0-4 0-0-4 100");
	service().StartBossBattle();
	Win();
	EXPECT_EQ(Standing(), "0-0-5 0-0-5 0");
	EXPECT_EQ(victories, 31);
	EXPECT_TRUE(Saved<TutorialStorage>().ftueCompleted);
	EXPECT_TRUE(Get<IFeaturesUnlockReader>().IsFeatureUnlocked(FeatureType::Training));

	ExpectRestart("WinBattle: Battle not found", [&] {
		service().StartBossBattle();
		std::ignore = service().WinBattle();
	});
}

TEST_F(GameplayServiceTest, AStageSelectedWhileABossFallsStaysSelected) {
	StartAt({0, 4, 1}, {0, 4, 1}, 100);
	service().StartBossBattle();
	Win([&] {
		service().SelectStage({0, 4, 1}, {}).Forget();
		Pass(5);
	});
	EXPECT_EQ(Standing(), "0-4-2 0-4-1 0");
}

TEST_F(GameplayServiceTest, TheLastBossLeadsNowhere) {
	StartAt({3, 11, 6}, {3, 11, 6}, 100);
	service().StartBossBattle();
	Win();
	EXPECT_EQ(Standing(), "3-11-6 3-11-6 100");
}

TEST_F(GameplayServiceTest, DefeatsCostOnlyUnfinishedProgress) {
	const std::int32_t loss = Get<Economy>().ProgressPerWaveDefeat();
	const AreaIndex highest(0, 3, 0);
	const struct {
		AreaIndex stage;
		bool boss;
		std::int32_t before, after;
	} cases[] = {{highest, false, 99, 99 - loss}, {highest, false, 0, 0}, {highest, false, 100, 100},
		{highest, true, 0, 100}, {highest, true, 40, 40}, {{0, 2, 0}, false, 40, 40}};
	for (const auto& each : cases) {
		StartAt(highest, each.stage, each.before);
		if (each.boss) service().StartBossBattle();
		service().LoseBattle();
		EXPECT_EQ(player().progressInLatestStage(), each.after) << each.before;
		EXPECT_EQ(Saved<PlayerStorage>().progressInLatestArea, each.after);
	}
}

TEST_F(GameplayServiceTest, FarmingMovesNothingAndALostRunStartsOver) {
	StartAt({0, 3, 0}, {0, 3, 0}, 40);
	service().SelectStage({0, 2, 0}, {}).Forget();
	EXPECT_EQ(player().selectedStageBinder().value(), AreaIndex(0, 2, 0));
	EXPECT_EQ(Standing(), "0-3-0 0-3-0 40");
	Pass(1);
	service().FetchAreaBattles().Forget();
	Pass(0);
	const std::int32_t runLength = Get<Economy>().GetFarmWavesForChest(0) + 1;
	ASSERT_EQ(gameplay().availableBattles(), runLength);
	Win();
	EXPECT_EQ(Standing(), "0-3-0 0-2-0 0");
	EXPECT_EQ(Saved<PlayerStorage>().totalWins, 0u);

	const std::string skipped = gameplay().GetBattleIds().back();
	service().LoseBattle();
	Pass(0);
	EXPECT_EQ(gameplay().availableBattles(), runLength);
	EXPECT_EQ(Get<IGameplayClient>().WinBattle(skipped, {}).result().code, AnswerCode::NotFound);
	ExpectRestart("Stage not unlocked: 0-3-1", [&] { service().SelectStage({0, 3, 1}, {}).Forget(); });
}

TEST_F(GameplayServiceTest, ACancelledSelectionStillReachesTheCache) {
	StartAt({0, 3, 0}, {0, 3, 0}, 40);
	CancellationSource screen;
	service().SelectStage({0, 2, 0}, screen.token()).Forget();
	screen.Cancel();
	Pass(0);
	EXPECT_EQ(Standing(), "0-3-0 0-2-0 0");
}

TEST_F(GameplayServiceTest, AResetSparesAnOpenBossFight) {
	for (const auto& [before, after] : {std::pair(99, 0), std::pair(100, 100)}) {
		StartAt({0, 3, 0}, {0, 3, 0}, before);
		service().ResetProgress({}).Forget();
		Pass(0);
		EXPECT_EQ(player().progressInLatestStage(), after);
		EXPECT_EQ(gameplay().availableBattles(), 5);
	}
}

TEST_F(GameplayServiceTest, TheFirstCaptureCostsACharmAndShowsWithItsUpdate) {
	SetAmount(ItemType::TamingCharm, 0);
	StartAt({0, 0, 1}, {0, 0, 1});
	Win();
	ExpectRestart("CaptureCritter", [&] { EXPECT_FALSE(service().CaptureCritter()); });

	SetAmount(ItemType::TamingCharm, 1);
	StartAt({0, 0, 1}, {0, 0, 1});
	Win();
	const auto wild = gameplay().GetBattle()->capturableCharacter;
	ASSERT_TRUE(wild);
	EXPECT_EQ(wild->gender(), Gender::Female);
	const auto update = service().CaptureCritter();
	EXPECT_EQ(Amount(ItemType::TamingCharm), 0);
	EXPECT_FALSE(Get<IRosterReader>().GetCharacterHandler(wild->uniqueId()));
	update();
	EXPECT_TRUE(Get<IRosterReader>().GetCharacterHandler(wild->uniqueId()));
	EXPECT_FALSE(DrawBatch()[1]->capturableCharacter);
}

TEST_F(GameplayServiceTest, ChanceBringsCrittersOnlyAfterTheScriptedOnes) {
	IGameplayClient& client = Get<IGameplayClient>();
	std::string met;
	for (const AreaIndex stage : {AreaIndex(0, 0, 3), AreaIndex(0, 0, 5), AreaIndex(0, 1, 0), AreaIndex(0, 1, 3)}) {
		Saved<PlayerStorage>().highestAchievedStage = Saved<PlayerStorage>().currentStage = stage;
		for (int batch = 0; batch < (stage == AreaIndex(0, 1, 3) ? 1 : 10); ++batch) {
			for (const auto& battle : DrawBatch()) {
				if (!battle->capturableCharacter) continue;
				EXPECT_TRUE(DrawBatch()[1]->capturableCharacter) << "who closes the game before the fight misses it";
				met += battle->capturableCharacter->informationId() + " ";
				// The last one is passed by.
				const auto fought = stage == AreaIndex(0, 1, 3) ? client.FetchAreaBattles({}).result().bossBattle
																: battle;
				client.WinBattle(fought->battleId, {}).Forget();
			}
		}
	}
	EXPECT_EQ(met, "pig goat bat polarbear ");

	int captures = 0;
	for (int draw = 0; draw < 50; ++draw) {
		const BattleBatch batch = DrawBatch();
		const auto count = std::ranges::count_if(batch, [](const auto& battle) { return battle->stage.captureStage; });
		EXPECT_LE(count, 1);
		EXPECT_EQ(std::ssize(batch), 5 + count);
		EXPECT_TRUE(batch.front()->rewards && batch.back()->rewards);
		captures += count;
	}
	EXPECT_GT(captures, 0);
	Restart();
}

TEST_F(GameplayServiceTest, BenchedCrittersHealStepByStepAndFullyAfterADefeat) {
	const auto resting = GiveCritter("rat");
	const float fullHp = resting->currentHp().value();
	resting->currentHp().Set(0);
	Get<IRosterReader>().healingCharacters().Add(resting);
	service().Initialize().Forget();
	Pass(0);
	Win();
	EXPECT_FLOAT_EQ(resting->currentHp().value(), fullHp / 5);
	service().LoseBattle();
	EXPECT_EQ(resting->currentHp().value(), fullHp);
	EXPECT_TRUE(Get<IRosterReader>().healingCharacters().empty());
}

TEST(BattleGeneratorTest, TheRarestSpeciesGetsWhatThePercentagesLeaveOver) {
	AreaData area;
	area.captureCritterPercentages = {{"some", 0.2f}, {"many", 0.5f}, {"few", 0.1f}};
	for (const auto& [roll, species] : {std::pair(0.1f, "few"), {0.25f, "some"}, {0.7f, "many"}, {0.9f, "few"}}) {
		EXPECT_EQ(BattleGenerator::ChooseWildSpecies(area, roll), species);
	}
}
