#include "BattleFixture.h"
#include "game/battle/bosses/BossWalk.h"
#include "game/battle/flows/DungeonGameFlowController.h"
#include "game/campaign/IProgressHandler.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/save/storages/PlayerStorage.h"

namespace {

class DungeonFlowTest : public BattleFixture {
protected:
	DungeonFlowTest() {
		PlayerStorage& player = Saved<PlayerStorage>();
		player.highestAchievedStage = player.currentStage = {0, 5, 0};
		Get<IPlayerCacheWriter>().SetCache(player);
		for (const auto& handler : services()->GetAll<IProgressHandler>())
			handler->OnPlayerProgress(player.currentStage);
		for (const auto& dungeon : Get<DungeonsRepository>().dungeonConfigs) SetAmount(dungeon->entryFeeType, 3);
		Note(gameplay().onVictoryBinder(), "won ");
		Note(gameplay().onDefeatBinder(), "lost ");
	}

	void TearDown() override {
		if (flow) flow->Dispose();
		BattleFixture::TearDown();
	}

	void Note(IEventBinder<BattleType>& result, std::string what) {
		result.Bind([this, what](BattleType type) {
			if (type != BattleType::None) results.push_back(what + NameOf(type));
		});
	}

	void Enter(const std::string& dungeonId) {
		auto& dungeons = Get<DungeonService>();
		const Task<> entering = dungeons.PrepareDungeon(
			dungeonId, 0, 0, {Leader()->uniqueId(), "", "", "", ""}, DungeonEntryMode::GameMode, {});
		ASSERT_TRUE(PlayUntil([&] { return entering.isEnded(); }));
		if (flow) flow->Dispose();
		flow = battleScope->Create<DungeonGameFlowController>(dungeons, screens, screens);
		flow->Prepare(scene).Forget();
		flow->Start();
	}

	[[nodiscard]] bool ReachBattle() {
		return PlayUntil([&] { return scene->gameState() == GameState::Battle; }, 10);
	}

	void WinBattle() {
		ASSERT_TRUE(ReachBattle());
		Step();
		for (const Ref<CharacterWalk>& enemy : scene->enemyPack()->NonNullCharacters()) enemy->Die();
		ASSERT_TRUE(PlayUntil([&] { return scene->gameState() != GameState::Battle; }, 3));
	}

	IGameplayReader& gameplay() { return Get<IGameplayReader>(); }

	std::shared_ptr<DungeonGameFlowController> flow;
	std::vector<std::string> results;
};

} // namespace

TEST_F(DungeonFlowTest, EveryDungeonLeadsThroughItsWavesToItsOwnBoss) {
	for (const auto& dungeon : Get<DungeonsRepository>().dungeonConfigs) {
		results.clear();
		Enter(dungeon->id);
		for (int wave = 0; wave < 4; ++wave) WinBattle();
		EXPECT_FALSE(screens->covered);
		ASSERT_TRUE(ReachBattle());
		EXPECT_TRUE(dynamic_cast<BossWalk*>(scene->enemyPack()->characters()[3].get()));
		EXPECT_TRUE(FighterOf(Leader()).isImmortal);
		WinBattle();
		Wait(2.5);
		EXPECT_TRUE(screens->covered);
		EXPECT_EQ(results, (std::vector<std::string>{"won Enemy", "won Enemy", "won Enemy", "won Enemy", "won Boss"}));
		// Five battles of 1.4 seconds, without the walks.
		EXPECT_NEAR(gameplay().battleTimerBinder().value().totalSeconds(), 7.2, 0.3);
	}
}

TEST_F(DungeonFlowTest, AfterTenMinutesOfBattleTheRunIsLostOnceAndCanBeginAgain) {
	Enter("spore_treasury");
	WinBattle();
	ASSERT_TRUE(ReachBattle());
	Step();
	CharacterWalk& leader = FighterOf(Leader());
	leader.Disable();
	while (gameplay().battleTimerBinder().value().totalSeconds() < 595 && results.size() == 1) {
		leader.Heal(INT32_MAX, nullptr, false); // so that the enemies can always hurt him
		Step(2);
		Step(2);
	}
	EXPECT_EQ(results.size(), 1u);
	Wait(6);
	EXPECT_EQ(results, (std::vector<std::string>{"won Enemy", "lost Enemy"}));
	EXPECT_EQ(scene->gameState(), GameState::Undefined);

	flow->Start();
	EXPECT_EQ(gameplay().battleTimerBinder().value(), TimeSpan());
	ASSERT_TRUE(ReachBattle());
	EXPECT_EQ(flow->enemies().back()->id(), "wild_moth");
	EXPECT_FALSE(screens->covered);
}

// With PICTURES=folder this leaves strips to look at.
using DungeonPicturesLong = DungeonFlowTest;

TEST_F(DungeonPicturesLong, AWholeRunOfEach) {
	for (const auto& dungeon : Get<DungeonsRepository>().dungeonConfigs) {
		Enter(dungeon->id);
		for (int wave = 0; wave < 5; ++wave) {
			ASSERT_TRUE(ReachBattle());
			FighterOf(Leader()).isImmortal = true;
			Wait(1.5);
			Picture(Format("run-{0}-{1}", dungeon->id, wave));
			WinBattle();
		}
		Wait(2.5);
		EXPECT_EQ(results.back(), "won Boss");
	}
}
