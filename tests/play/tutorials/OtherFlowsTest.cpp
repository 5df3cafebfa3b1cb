/*
 * Covers the flows beside the new one: the classic lessons and their variants, farming, dungeons,
 * and players who have passed or skipped the tutorials. Most tests start from a save placed right
 * before one lesson, with a list that holds just the lessons under test, and let the bot play
 * until the effect shows. StartWith sets up such a start, and ExpectFirstRunTaught holds the
 * checks that the classic flow and its automatic variant have in common.
 */
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/FeatureFlags.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentType.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/roster/IRosterReader.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/TutorialService.h"
#include "game/tutorials/scripts/CampaignTutorials.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/autoboss/AutoBoss1TutorialController.h"
#include "game/tutorials/scripts/autoboss/AutoBoss2ForceDefeatTutorialController.h"
#include "game/tutorials/scripts/autoboss/AutoBoss5ForceDefeatAndBreedTutorialController.h"
#include "game/tutorials/scripts/autoboss/AutoBossCaptureTutorialController.h"
#include "game/tutorials/scripts/classic/RosterEquipGearTutorialController.h"
#include "game/tutorials/scripts/classic/UnlockSkillTutorialController.h"
#include "game/tutorials/scripts/dungeons/DungeonEquipmentTutorialController.h"
#include "game/tutorials/scripts/farming/DungeonFarmIntroductionTutorialController.h"
#include "game/tutorials/scripts/farming/FarmIntroductionTutorialController.h"
#include "game/tutorials/scripts/farming/NewFarmIntroTutorialController.h"
#include "game/tutorials/scripts/farming/ResumeAdventureTutorialController.h"
#include "kit/PreparedSave.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "kit/TutorialBot.h"
#include "play/tutorials/Flows.h"
#include "velmora/engine/device/Preferences.h"

#include <gtest/gtest.h>

namespace {

// The list is put in place first and the test's own preparation runs last, so the latter has the
// final word on the save.
void StartWith(
	TutorialBot& bot, const std::string& key, CampaignTutorials::List list, const TestPlayer::Prepare& prepare) {
	bot.BeginAt(key, [&](SaveBuilder& save) {
		save.Get<CampaignTutorials>().UseList(list);
		prepare(save);
	});
}

// Expects a bot that has begun the classic flow. Boss4 is left out of the keys, because the list
// for automatic bosses has no lesson for it; the classic test asks for it separately.
void ExpectFirstRunTaught(TutorialBot& bot) {
	for (const char* key : {"Boss1Intro", "EquipGear", "Boss2Defeat", "UnlockSkill", "Capture", "Boss5DefeatAndBreed"})
		bot.Finish(key);
	EXPECT_TRUE(SomebodyWears(bot, EquipmentType::Weapon));
	EXPECT_TRUE(bot.player.Get<ITutorialReader>().freeSkillPurchased());
	EXPECT_TRUE(bot.player.Get<ITutorialReader>().freeBreeded());
	EXPECT_GE(bot.player.Get<IRosterReader>().GetActivePartySize(), 3);
	EXPECT_EQ(bot.player.Get<IRosterReader>().levelCap(), 255);
}

} // namespace

TEST(ClassicFlow, LeadsThroughBothDefeatsToTheQuestionForARating) {
	TutorialBot bot("classic");
	bot.Begin(1, [](SaveBuilder& save) {
		ChooseClassicFlow(save);
		save.Get<RemoteConfig>().featureFlags().rateUsEnabled = true;
	});
	ExpectFirstRunTaught(bot);
	// The question has to come up after the shared lessons, before the bot is told to play on.
	bot.player.WaitFor("RateUsPopupView");
	bot.PlayUntilFree();
	EXPECT_TRUE(bot.HasFinished("Boss4"));
}

TEST(ClassicFlowLong, EndsWithEveryTabOpen) {
	TutorialBot bot("classic");
	bot.Begin(1, ChooseClassicFlow);
	FinishClassicFlow(bot);
}

TEST(ClassicFlow, TheVariantsForAutomaticBossesTeachTheSame) {
	TutorialBot bot("auto");
	bot.Begin(1, [](SaveBuilder& save) {
		ChooseClassicFlow(save);
		// Six controllers stand for the six keys that ExpectFirstRunTaught finishes, so both
		// variants are held to the same results.
		save.Get<CampaignTutorials>().UseList(CampaignTutorials::ListOf<AutoBoss1TutorialController,
			RosterEquipGearTutorialController, AutoBoss2ForceDefeatTutorialController, UnlockSkillTutorialController,
			AutoBossCaptureTutorialController, AutoBoss5ForceDefeatAndBreedTutorialController>);
	});
	ExpectFirstRunTaught(bot);
}

TEST(ClassicFlow, EachFarmingLessonLeadsBackAfterADefeatAndOnWhenThePartyHasGrown) {
	// The three farming lessons answer to the same key, "FarmIntroduction", so one loop body can
	// test them all. Each is paired with the same lesson for the way on.
	const CampaignTutorials::List lists[] = {
		CampaignTutorials::ListOf<FarmIntroductionTutorialController, ResumeAdventureTutorialController>,
		CampaignTutorials::ListOf<DungeonFarmIntroductionTutorialController, ResumeAdventureTutorialController>,
		CampaignTutorials::ListOf<NewFarmIntroTutorialController, ResumeAdventureTutorialController>};
	constexpr AreaIndex TooHard{1, 6, 0}; // far from the land that the hand shows
	for (const auto& list : lists) {
		TutorialBot bot("farm");
		StartWith(bot, "FarmIntroduction", list, [&](SaveBuilder& save) {
			// Marks the second lesson as still to come, since the loop needs to see it unfinished
			// first and finished later.
			save.Load<TutorialStorage>().tutorials.Set("ResumeAdventure", 0);
			save.ReachStage(TooHard);
		});
		const IPlayerCacheReader& progress = bot.player.Get<IPlayerCacheReader>();
		bot.Finish("FarmIntroduction");
		bot.PlayUntil("the journey back", [&] { return progress.currentStage() < TooHard; }, 20);
		const std::int32_t power = bot.player.Get<ITutorialReader>().farmTutorialPowerScore();
		// The power noted by the lesson is the base for the next step. At zero, three quarters of
		// it would be zero as well and would show no growth.
		ASSERT_GT(power, 0);
		EXPECT_FALSE(bot.HasFinished("ResumeAdventure"));

		// Lowers the noted power instead of making the party stronger. If 1000 was noted, it
		// becomes 750, and an unchanged party now looks a third stronger than it was at its
		// defeat.
		bot.player.Get<TutorialService>().SetFarmIntroductionPowerScore(power * 3 / 4);
		bot.Finish("ResumeAdventure", 120);
		bot.PlayUntil("the journey on", [&] { return progress.currentStage() >= TooHard; }, 20);
	}
}

TEST(ClassicFlow, NoFarmingLessonLeadsToALockedStage) {
	TutorialBot bot("farm-locked");
	StartWith(bot, "FarmIntroduction", CampaignTutorials::ListOf<FarmIntroductionTutorialController>,
		[](SaveBuilder& save) { save.ReachStage({1, 0, 3}); });
	// The defeat is forced again at each poll until one by ordinary enemies is reported, as a
	// defeat by a boss does not count here.
	bot.PlayUntil("a defeat", [&] {
		SharedLessons::ForceDefeat();
		return bot.player.Get<IGameplayReader>().onDefeatBinder().value() == BattleType::Enemy;
	});
	// Gives a lesson time to start. Right after the defeat the bot could be free merely because
	// nothing had come up yet.
	bot.player.Wait(2);
	EXPECT_TRUE(bot.IsFree());
}

TEST(DungeonFlow, TheDoormanComesAfterADefeatAndTheHandLeadsThroughARun) {
	TutorialBot bot("doorman");
	StartWith(bot, "Area2DungeonIntro", CampaignTutorials::TutorialsWithDungeon, [](SaveBuilder& save) {
		// The last wait of this test looks for this flag to turn true, so it must not be true from
		// the start.
		save.Load<TutorialStorage>().freeDungeonPlayed = false;
		save.ReachStage({0, 1, 2});
	});
	bot.Finish("Area2DungeonIntro");
	bot.PlayUntil("the free run", [&] { return bot.player.Get<ITutorialReader>().freeDungeonPlayed(); }, 20);
}

TEST(DungeonFlow, TheRelicLessonEndsWithAFreePlayerWithOrWithoutAWeapon) {
	for (const bool hasWeapon : {true, false}) {
		TutorialBot bot("relic");
		StartWith(bot, "DungeonEquipment", CampaignTutorials::ListOf<DungeonEquipmentTutorialController>,
			[&](SaveBuilder& save) {
				auto& relics = save.Load<InventoryStorage>().equipments;
				// With hasWeapon true this takes only a weapon, and with false anything but a
				// weapon.
				const auto relic = DrawRelic(save.Get<EquipmentFactory>(),
					[&](const auto& each) { return (each.equipmentType() == EquipmentType::Weapon) == hasWeapon; });
				// The drawn relic must be the only one in the bag. Any weapon left there would
				// spoil the round that is meant to have none.
				relics.Clear();
				relics.Set(relic->uniqueId(), relic);
			});
		// Without a weapon the lesson cannot reach its usual end, so only that round lets the bot
		// accept a lesson that is given up.
		bot.lessonsMayBeGivenUp = !hasWeapon;
		bot.Finish("DungeonEquipment", 60);
		bot.PlayUntilFree();
		// The double negation turns the pointer into a bool, so that it can be compared with
		// hasWeapon.
		EXPECT_EQ(
			!!bot.player.Get<IRosterReader>().GetPartyMember(0)->equipment().ValueOr(EquipmentType::Weapon, nullptr),
			hasWeapon);
	}
}

TEST(TutorialLists, WhatThePlayerHasPassedIsCompletedAndAnOrphanedLevelCapLifted) {
	TutorialBot bot("passed");
	// The list is empty, so no lesson is left that could lift the cap of 3. Starting the game has
	// to lift it, and has to complete the lesson that the save has passed.
	StartWith(bot, "Boss4Intro", {}, [](SaveBuilder& save) { save.Load<RosterStorage>().levelCap = 3; });
	EXPECT_TRUE(bot.HasFinished("Boss4Intro"));
	EXPECT_EQ(bot.player.Get<IRosterReader>().levelCap(), 255);
	EXPECT_TRUE(bot.IsFree());
}

TEST(TutorialLists, WhoSkipsMeetsNoTutorial) {
	TutorialBot bot("skip");
	bot.player.Start(PreparedSave::New, [](SaveBuilder& save) {
		// Set while the save is being prepared, so that the game finds it when it starts. The cap
		// of 3 beside it checks that skipping does not leave the roster limited.
		Preferences::Current().SetInteger(TutorialService::SkipPreference, 1);
		save.Load<RosterStorage>().levelCap = 3;
	});
	EXPECT_EQ(bot.player.Get<IRosterReader>().levelCap(), 255);
	bot.PlayUntil(
		"the second stage", [&] { return bot.player.Get<IPlayerCacheReader>().highestAchievedStage().level > 0; });
	// The bot reached the second stage without taking a single lesson step, so the battles went on
	// by themselves.
	EXPECT_EQ(bot.steps, 0);
}

TEST(SkippingLong, TheFirstTwoAreasPassWithoutAWordOrAHand) {
	TutorialBot bot("skipping");
	TestPlayer& player = bot.player;
	// Starts without any save, because the choice to skip is offered in the view for a new game.
	// The second tap confirms the first.
	player.Start(PreparedSave::Nothing,
		[](SaveBuilder& save) { save.Get<RemoteConfig>().featureFlags().skipFtueEnabled = true; });
	player.Tap("NewGameView/Skip");
	player.Tap("SkipTutorials");
	player.WaitUntilGone("NewGameView");
	bot.onTick = [&] {
		WeakenEnemies();
		// A failed ASSERT leaves only this callback, not the test: the failure is recorded and the
		// play goes on.
		ASSERT_FALSE(player.Sees("DialoguePopupView") || player.Sees("InteractionPromptPopupView"));
	};
	// Areas count from zero, so area 2 is the third. The limit is far longer than elsewhere, as
	// two whole areas are played.
	bot.PlayUntil(
		"the third area", [&] { return player.Get<IPlayerCacheReader>().highestAchievedStage().area >= 2; }, 3600);
}
