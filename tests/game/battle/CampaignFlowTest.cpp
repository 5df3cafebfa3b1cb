#include "BattleFixture.h"
#include "game/battle/DefaultBattle.h"
#include "game/battle/flows/AutoBossDefaultGameFlowController.h"
#include "game/battle/scenery/Scenario.h"
#include "game/battle/scenery/ScenarioScrollView.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreaRepository.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/critters/CharacterFactory.h"
#include "game/data/EconomyRepository.h"
#include "game/events/QuestEvents.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/roster/IRosterReader.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "velmora/base/text/Format.h"

namespace {

class CampaignFlowTest : public BattleFixture {
protected:
	void TearDown() override {
		if (flow) flow->Dispose();
		EXPECT_EQ(Disagreements(), "");
		BattleFixture::TearDown();
	}

	void Reach(AreaIndex stage, int progress = 0) {
		PlayerStorage& player = Saved<PlayerStorage>();
		player.highestAchievedStage = player.currentStage = stage;
		player.progressInLatestArea = progress;
		Get<IPlayerCacheWriter>().SetCache(player);
	}

	template<class Flow = DefaultGameFlowController>
	void Begin() {
		flow = battleScope->Create<Flow>(screens, screens, screens);
		const Task<> preparing = flow->Prepare(scene);
		ASSERT_TRUE(PlayUntil([&] { return preparing.isEnded(); }));
		preparing.result();
		flow->Start();
	}

	// Whatever kind of battle comes next.
	[[nodiscard]] bool ReachBattle() {
		return PlayUntil([&] { return scene->gameState() == GameState::Battle; }, 20);
	}

	void Defeat(CharacterPack& team) {
		Step();
		for (const Ref<CharacterWalk>& fighter : team.NonNullCharacters()) {
			SetStat(*fighter, CharacterStat::Dodge, 0);
			fighter->ChangeHealth(10'000'000, nullptr, nullptr, DamageType::Doom, false);
		}
		ASSERT_TRUE(PlayUntil([&] { return scene->gameState() != GameState::Battle; }, 3));
	}

	void WinBattle() {
		ASSERT_TRUE(ReachBattle());
		Defeat(*scene->enemyPack());
	}

	void WinBossFight() {
		flow->TriggerBossFight();
		ASSERT_TRUE(PlayUntil([&] { return InBossFight(); }));
		WinBattle();
	}

	bool InBossFight() { return scene->gameState() == GameState::Battle && flow->enemies().at(0)->isBoss; }

	// Plays on until the fight for the first wild critter, which the second stage always has, has begun.
	void MeetWildCritter() {
		Reach({0, 0, 1});
		SetAmount(ItemType::TamingCharm, 5);
		Begin();
		for (int wave = 0; wave < 12 && ReachBattle() && !scene->inCaptureMode(); ++wave) WinBattle();
		ASSERT_TRUE(scene->inCaptureMode());
	}

	IPlayerCacheReader& player() { return Get<IPlayerCacheReader>(); }
	IGameplayWriter& gameplay() { return Get<IGameplayWriter>(); }

	std::shared_ptr<IGameFlowController> flow;
};

} // namespace

TEST_F(CampaignFlowTest, TheFirstFriendFightsThroughTheFirstStageByItself) {
	Begin();
	ASSERT_TRUE(PlayUntil([&] { return player().progressInLatestStage() == 100; }, 180));
	EXPECT_EQ(screens->Count("BattleWaveReward"), victories);

	flow->TriggerBossFight();
	ASSERT_TRUE(PlayUntil([&] { return player().currentStage() == AreaIndex(0, 0, 1); }));
	ASSERT_TRUE(ReachBattle());
	Wait(2);
	EXPECT_EQ(defeats, 0);
	EXPECT_EQ(screens->Count("BattleBossReward"), 1);
	EXPECT_FALSE(screens->covered);
	EXPECT_EQ(gameplay().GetBattle()->stage, AreaIndex(0, 0, 1));
}

TEST_F(CampaignFlowTest, TheLastBossOfAnAreaLeadsThroughThePortal) {
	Reach({0, 0, 6}, 100);
	int completedAreas = 0;
	const Token binding = QuestEvents::onAreaCompleted.Bind([&] { ++completedAreas; });
	Begin();
	WinBossFight();
	ASSERT_TRUE(ReachBattle());
	EXPECT_EQ(completedAreas, 1);
	EXPECT_EQ(screens->Count("PortalEnter"), 1);
	EXPECT_EQ(player().currentStage(), AreaIndex(0, 1, 0));
	EXPECT_EQ(scene->scenarioScrollView->scenarioInstance()->object().name(), "whisper_woods");
	binding->Dispose();
}

TEST_F(CampaignFlowTest, ADefeatRestartsThePartyEvenWithoutABattleToLose) {
	Begin();
	for (const bool queueIsEmpty : {false, true}) {
		ASSERT_TRUE(ReachBattle());
		if (queueIsEmpty) gameplay().ClearBattles();
		Defeat(*scene->allyPack);
		if (queueIsEmpty) Get<GameplayService>().FetchAreaBattles().Forget();
		ASSERT_TRUE(ReachBattle());
		EXPECT_FALSE(screens->covered);
		EXPECT_GT(Leader()->currentHp().value(), 0);
	}
	EXPECT_EQ(defeats, 2);
}

TEST_F(CampaignFlowTest, AVictoryCountsOnceWhateverInterruptsTheWayOn) {
	Reach({0, 0, 3}, 100);
	Begin();
	WinBossFight();
	Wait(0.5);
	Get<GameplayService>().SelectStage({0, 0, 1}, {}).Forget();
	Wait(1);
	ASSERT_TRUE(ReachBattle());
	EXPECT_EQ(player().highestAchievedStage(), AreaIndex(0, 0, 4));
	EXPECT_EQ(gameplay().GetBattle()->stage, AreaIndex(0, 0, 1));
	EXPECT_FALSE(screens->covered);
	WinBattle();
	EXPECT_EQ(screens->Count("BattleFarmReward"), 1);
}

TEST_F(CampaignFlowTest, ABossAskedForOnTheWayOnIsThatOfTheNextStage) {
	Reach({0, 0, 3}, 100);
	Begin();
	WinBossFight();
	Wait(1.1);
	EXPECT_TRUE(flow->TriggerBossFight());
	ASSERT_TRUE(ReachBattle());
	EXPECT_TRUE(InBossFight());
	EXPECT_EQ(gameplay().GetBattle()->stage, AreaIndex(0, 0, 4));
	EXPECT_FALSE(screens->covered);
}

TEST_F(CampaignFlowTest, ABossAskedForDuringTheLoseSequenceWaitsAndComesOnce) {
	Reach({0, 0, 1}, 100);
	Begin();
	ASSERT_TRUE(ReachBattle());
	Defeat(*scene->allyPack);
	EXPECT_FALSE(flow->TriggerBossFight());
	EXPECT_FALSE(flow->TriggerBossFight());
	ASSERT_TRUE(ReachBattle());
	EXPECT_TRUE(InBossFight());
	EXPECT_EQ(screens->Count("BossFight"), 1);
}

TEST_F(CampaignFlowTest, EnemiesOnTheirWayDoNotCountAsBeatenWhenTheStageChanges) {
	Reach({0, 0, 3});
	Begin();
	Wait(0.3);
	Get<GameplayService>().SelectStage({0, 0, 0}, {}).Forget();
	ASSERT_TRUE(ReachBattle());
	EXPECT_EQ(victories, 0);
	EXPECT_FALSE(scene->enemyPack()->IsEmpty());
}

TEST_F(CampaignFlowTest, AWaveOfMoreThanFiveIsCutAndReported) {
	for (WaveData& wave : Get<AreaRepository>().areaList[0]->levels[0].waves) {
		wave.enemyCountDatas[0].enemyCount = 3;
		wave.enemyCountDatas.resize(3, wave.enemyCountDatas[0]);
	}
	Begin();
	EXPECT_EQ(flow->enemies().size(), 5u);
	EXPECT_EQ(
		std::erase_if(log.lines, [](const std::string& line) { return line.contains("More than 5 enemies"); }), 2u);
}

TEST_F(CampaignFlowTest, ABeatenWildCritterWaitsAndIsCaptured) {
	MeetWildCritter();
	EXPECT_TRUE(gameplay().partyLockedBinder().value());
	Defeat(*scene->enemyPack());
	Wait(3);
	EXPECT_EQ(scene->gameState(), GameState::Capturing);

	const auto addToRoster = Get<GameplayService>().CaptureCritter();
	const Task<> capture = flow->TriggerCapture({});
	ASSERT_TRUE(PlayUntil([&] { return capture.isEnded(); }, 5));
	addToRoster();
	EXPECT_EQ(Get<IRosterReader>().roster().size(), 2u);
	EXPECT_TRUE(ReachBattle());
}

TEST_F(CampaignFlowTest, LettingGoTwiceEndsOneBattle) {
	MeetWildCritter();
	Defeat(*scene->enemyPack());
	const Ref<CharacterWalk> wild = scene->enemyPack()->GetLeadingCharacter();
	flow->SkipCapture();
	const std::vector<std::string> queued = gameplay().GetBattleIds();
	flow->SkipCapture();
	EXPECT_EQ(gameplay().GetBattleIds(), queued);
	EXPECT_TRUE(ReachBattle());
	EXPECT_FALSE(wild);
}

TEST_F(CampaignFlowTest, TheWildCritterRunsOffToTheRightWhenTimeIsUp) {
	Get<EconomyRepository>().captureTimer = 2;
	MeetWildCritter();
	const Ref<CharacterWalk> wild = scene->enemyPack()->GetLeadingCharacter();
	const int victoriesBefore = victories;
	GameplaySimulator::SetSpeed(0);
	Wait(3);
	EXPECT_EQ(screens->Count("critter_fled_text"), 0);

	GameplaySimulator::SetSpeed(2);
	ASSERT_TRUE(PlayUntil([&] { return screens->Count("critter_fled_text") == 1; }, 1.2));
	const Vector3 start = wild->position();
	Wait(0.8);
	EXPECT_GT(wild->position().x, start.x + 3);
	EXPECT_NEAR(wild->position().z, start.z, 0.001);
	EXPECT_EQ(victories, victoriesBefore);
}

TEST_F(CampaignFlowTest, NoCritterFleesWhileALessonHoldsTheTimer) {
	Get<EconomyRepository>().captureTimer = 2;
	MeetWildCritter();
	flow->SwitchInfiniteCaptureTime(true);
	Defeat(*scene->enemyPack());
	Wait(5);
	EXPECT_EQ(scene->gameState(), GameState::Capturing);
}

TEST_F(CampaignFlowTest, TheAutomaticBossComesOnceAndAfterADefeatTheStageIsFarmed) {
	Begin<AutoBossDefaultGameFlowController>();
	while (player().progressInLatestStage() < 100 && !HasFatalFailure()) WinBattle();
	ASSERT_TRUE(ReachBattle());
	EXPECT_TRUE(InBossFight());
	Defeat(*scene->allyPack);
	for (int wave = 0; wave < 3; ++wave) WinBattle();
	EXPECT_EQ(screens->Count("BossFight"), 1);
}

// With PICTURES=folder these leave strips to look at.
using CampaignPicturesLong = CampaignFlowTest;

TEST_F(CampaignPicturesLong, AWildCritterIsCaptured) {
	MeetWildCritter();
	ASSERT_TRUE(PlayUntil([&] { return Leader()->skills()[1]->cooldownTimer <= 0.05; }));
	Strip("wild-a", 4, 0.13);
	Defeat(*scene->enemyPack());
	Strip("wild-b", 1, 1);
	const auto addToRoster = Get<GameplayService>().CaptureCritter();
	flow->TriggerCapture({}).Forget();
	Wait(0.3);
	Strip("wild-c", 7, 0.4);
	addToRoster();
	EXPECT_TRUE(ReachBattle());
}

TEST_F(CampaignPicturesLong, ABossFallsAndThePortalOpens) {
	Reach({0, 0, 6}, 100);
	Begin();
	flow->TriggerBossFight();
	Wait(1.3);
	Strip("portal-a", 2, 0.8);
	FighterOf(flow->enemies().at(0)).Die();
	Wait(0.5);
	Strip("portal-b", 10, 0.75);
	EXPECT_EQ(player().currentStage(), AreaIndex(0, 1, 0));
}

class LandPicturesLong : public CampaignFlowTest, public testing::WithParamInterface<int> {
protected:
	// The first friend is too weak for later lands: it is kept alive, and its foes fall by themselves.
	void ShowAndWinBattle(const std::string& name) {
		SetStat(FighterOf(Leader()), CharacterStat::Defense, 10'000'000);
		FighterOf(Leader()).isImmortal = true;
		Wait(1.5);
		Picture(Format("stage-{0:00}-{1}", GetParam(), name));
		if (scene->gameState() == GameState::Battle) Defeat(*scene->enemyPack());
	}

	void Capture() {
		const auto addToRoster = Get<GameplayService>().CaptureCritter();
		const Task<> capture = flow->TriggerCapture({});
		ASSERT_TRUE(PlayUntil([&] { return capture.isEnded(); }, 5));
		addToRoster();
	}
};

TEST_P(LandPicturesLong, AWholeStageWithCaptureAndBoss) {
	// Chance brings wild critters only after the scripted ones.
	Saved<TutorialStorage>().scriptedCrittersShown = 4;
	Reach({0, GetParam(), 1});
	SetAmount(ItemType::TamingCharm, 50);
	Begin();
	int captures = 0;
	for (int wave = 0; player().progressInLatestStage() < 100 || captures == 0; ++wave) {
		ASSERT_LT(wave, 100);
		ASSERT_TRUE(ReachBattle());
		const bool wild = scene->inCaptureMode();
		ShowAndWinBattle(wild ? "b-wild" : Format("a-wave-{0:00}", wave));
		if (wild) {
			Capture();
			++captures;
		}
	}
	flow->TriggerBossFight();
	ASSERT_TRUE(PlayUntil([&] { return InBossFight(); }));
	ShowAndWinBattle("c-boss");
	ASSERT_TRUE(ReachBattle());
	EXPECT_EQ(player().currentStage(), AreaIndex(0, GetParam(), 2));
}

INSTANTIATE_TEST_SUITE_P(, LandPicturesLong, testing::Range(0, 12));
