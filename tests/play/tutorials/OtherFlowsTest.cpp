#include "game/campaign/AreaIndex.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/FeatureFlags.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentType.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/roster/IRosterReader.h"
#include "game/save/InventoryStorage.h"
#include "game/save/RosterStorage.h"
#include "game/save/TutorialStorage.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/TutorialService.h"
#include "game/tutorials/scripts/CampaignTutorials.h"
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
#include "kit/Pupil.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "play/tutorials/Flows.h"

#include <gtest/gtest.h>

namespace {

void StartWith(Pupil& pupil, const std::string& key, CampaignTutorials::List list, const TestPlayer::Prepare& prepare) {
	pupil.BeginAt(key, [&](SaveBuilder& save) {
		save.Get<CampaignTutorials>().UseList(list);
		prepare(save);
	});
}

void ExpectFirstRunTaught(Pupil& pupil) {
	for (const char* key : {"Boss1Intro", "EquipGear", "Boss2Defeat", "UnlockSkill", "Capture", "Boss5DefeatAndBreed"})
		pupil.Finish(key);
	EXPECT_TRUE(pupil.player.Get<ITutorialReader>().freeSkillPurchased());
	EXPECT_TRUE(pupil.player.Get<ITutorialReader>().freeBreeded());
	EXPECT_GE(pupil.player.Get<IRosterReader>().GetActivePartySize(), 3);
	EXPECT_EQ(pupil.player.Get<IRosterReader>().levelCap(), 255);
}

} // namespace

TEST(ClassicFlow, LeadsThroughBothDefeatsToTheQuestionForARating) {
	Pupil pupil("classic");
	pupil.Begin(1, [](SaveBuilder& save) {
		PrepareClassicFlow(save);
		save.Get<RemoteConfig>().featureFlags().rateUsEnabled = true;
	});
	ExpectFirstRunTaught(pupil);
	pupil.player.WaitFor("RateUsPopupView");
	pupil.PlayUntilFree();
	EXPECT_TRUE(pupil.HasFinished("Boss4"));
}

TEST(ClassicFlowLong, EndsWithTheEarlyWeaponAndWithoutIt) {
	for (const auto prepare : {PrepareClassicFlow, ChooseClassicFlow}) {
		Pupil pupil(prepare == PrepareClassicFlow ? "armed" : "unarmed");
		pupil.Begin(1, prepare);
		FinishClassicFlow(pupil);
	}
}

TEST(ClassicFlow, TheVariantsForAutomaticBossesTeachTheSame) {
	Pupil pupil("auto");
	pupil.Begin(1, [](SaveBuilder& save) {
		PrepareClassicFlow(save);
		save.Get<CampaignTutorials>().UseList(CampaignTutorials::ListOf<AutoBoss1TutorialController,
			RosterEquipGearTutorialController, AutoBoss2ForceDefeatTutorialController, UnlockSkillTutorialController,
			AutoBossCaptureTutorialController, AutoBoss5ForceDefeatAndBreedTutorialController>);
	});
	ExpectFirstRunTaught(pupil);
}

TEST(ClassicFlow, EachFarmingLessonLeadsBackAfterADefeatAndOnWhenThePartyHasGrown) {
	const CampaignTutorials::List lists[] = {
		CampaignTutorials::ListOf<FarmIntroductionTutorialController, ResumeAdventureTutorialController>,
		CampaignTutorials::ListOf<DungeonFarmIntroductionTutorialController, ResumeAdventureTutorialController>,
		CampaignTutorials::ListOf<NewFarmIntroTutorialController, ResumeAdventureTutorialController>};
	constexpr AreaIndex TooHard{1, 1, 0};
	for (const auto& list : lists) {
		Pupil pupil("farm");
		StartWith(pupil, "FarmIntroduction", list, [&](SaveBuilder& save) {
			save.Load<TutorialStorage>().tutorials.Set("ResumeAdventure", 0);
			save.ReachStage(TooHard);
		});
		const IPlayerCacheReader& progress = pupil.player.Get<IPlayerCacheReader>();
		pupil.Finish("FarmIntroduction");
		pupil.PlayUntil("the journey back", [&] { return progress.currentStage() < TooHard; }, 20);
		const std::int32_t power = pupil.player.Get<ITutorialReader>().farmTutorialPowerScore();
		ASSERT_GT(power, 0);
		EXPECT_FALSE(pupil.HasFinished("ResumeAdventure"));

		pupil.player.Get<TutorialService>().SetFarmIntroductionPowerScore(power * 3 / 4);
		pupil.Finish("ResumeAdventure", 120);
		pupil.PlayUntil("the journey on", [&] { return progress.currentStage() >= TooHard; }, 20);
	}
}

TEST(DungeonFlow, TheDoormanComesAfterADefeatAndTheHandLeadsThroughARun) {
	Pupil pupil("doorman");
	StartWith(pupil, "Area2DungeonIntro", CampaignTutorials::TutorialsWithDungeon, [](SaveBuilder& save) {
		save.Load<TutorialStorage>().freeDungeonPlayed = false;
		save.ReachStage({0, 1, 2});
	});
	pupil.Finish("Area2DungeonIntro");
	pupil.PlayUntil("the free run", [&] { return pupil.player.Get<ITutorialReader>().freeDungeonPlayed(); }, 20);
}

TEST(DungeonFlow, TheRelicLessonEndsWithAFreePlayerWithOrWithoutAWeapon) {
	for (const bool hasWeapon : {true, false}) {
		Pupil pupil("relic");
		StartWith(pupil, "DungeonEquipment", CampaignTutorials::ListOf<DungeonEquipmentTutorialController>,
			[&](SaveBuilder& save) {
				auto& relics = save.Load<InventoryStorage>().equipments;
				const auto relic = DrawRelic(save.Get<EquipmentFactory>(),
					[&](const auto& each) { return (each.equipmentType() == EquipmentType::Weapon) == hasWeapon; });
				relics.Clear();
				relics.Set(relic->uniqueId(), relic);
			});
		pupil.lessonsMayBeGivenUp = !hasWeapon;
		pupil.Finish("DungeonEquipment", 60);
		pupil.PlayUntilFree();
		EXPECT_EQ(
			!!pupil.player.Get<IRosterReader>().GetPartyMember(0)->equipment().ValueOr(EquipmentType::Weapon, nullptr),
			hasWeapon);
	}
}

TEST(TutorialLists, WhatThePlayerHasPassedIsCompletedAndAnOrphanedLevelCapLifted) {
	Pupil pupil("passed");
	StartWith(pupil, "Boss4Intro", {}, [](SaveBuilder& save) { save.Load<RosterStorage>().levelCap = 3; });
	EXPECT_TRUE(pupil.HasFinished("Boss4Intro"));
	EXPECT_EQ(pupil.player.Get<IRosterReader>().levelCap(), 255);
	EXPECT_TRUE(pupil.IsFree());
}

TEST(TutorialLists, WhoSkipsMeetsNoTutorial) {
	Pupil pupil("skip");
	pupil.player.Start(PreparedSave::New, [](SaveBuilder& save) {
		LocalPersistencePlayer::SetSkipFtue(true);
		save.Load<RosterStorage>().levelCap = 3;
	});
	EXPECT_EQ(pupil.player.Get<IRosterReader>().levelCap(), 255);
	pupil.PlayUntil(
		"the second stage", [&] { return pupil.player.Get<IPlayerCacheReader>().highestAchievedStage().level > 0; });
	EXPECT_EQ(pupil.steps, 0);
}

TEST(SkippingLong, TheFirstTwoAreasPassWithoutAWordOrAHand) {
	Pupil pupil("skipping");
	TestPlayer& player = pupil.player;
	player.Start(PreparedSave::Nothing,
		[](SaveBuilder& save) { save.Get<RemoteConfig>().featureFlags().skipFtueEnabled = true; });
	player.Tap("NewGameView/Skip");
	player.Tap("SkipTutorials");
	player.WaitUntilGone("NewGameView");
	pupil.onGlance = [&] {
		WeakenEnemies();
		ASSERT_FALSE(player.Sees("DialoguePopupView") || player.Sees("InteractionPromptPopupView"));
	};
	pupil.PlayUntil(
		"the third area", [&] { return player.Get<IPlayerCacheReader>().highestAchievedStage().area >= 2; }, 3600);
}
