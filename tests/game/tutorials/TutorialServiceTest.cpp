/*
 * Checks the queue of tutorials and what is kept of their progress, over the fixture's game
 * services. One tutorial runs at a time, later ones wait with their callbacks, and an urgent one
 * goes ahead at once. Progress, completion and skipping are checked again after Reopen, so they
 * must come from the save.
 */
#include "game/tutorials/TutorialService.h"
#include "game/data/Economy.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/wallet/ItemType.h"
#include "kit/GameServicesFixture.h"

#include <gtest/gtest.h>

using TutorialServiceTest = GameServicesFixture;

TEST_F(TutorialServiceTest, TutorialsRunOneAtATime) {
	TutorialService& service = Get<TutorialService>();
	std::string started;
	EXPECT_TRUE(service.TryStartTutorial("A", [&] { started += "A"; }));
	EXPECT_FALSE(service.TryStartTutorial("B", [&] {
		started += "B";
		// B completes itself inside its own callback, so the queue must cope with moving on while
		// it is still starting a tutorial.
		service.CompleteTutorial("B", true);
	}));
	service.TryStartTutorial("C", [&] { started += "C"; });
	service.TryStartTutorial("D", [&] { started += "D"; });
	EXPECT_TRUE(service.TryStartTutorial("urgent", [&] { started += "!"; }, true));
	// The urgent one is still running, so completing A does not release the queue.
	service.CompleteTutorial("A", true);
	EXPECT_EQ(started, "A!");
	// Starts B, which ends at once and lets C start. C does not complete, so D keeps waiting until
	// the queue is cleared.
	service.MoveTutorialQueue("urgent");
	EXPECT_EQ(started, "A!BC");
	service.ClearTutorialQueue();
	service.MoveTutorialQueue();
	EXPECT_EQ(started, "A!BC");
}

TEST_F(TutorialServiceTest, StepsAreSavedAndRefusalsOnlyLogged) {
	// An unknown tutorial has step -1 but progress 0, so the two calls are not interchangeable.
	EXPECT_EQ(Get<ITutorialReader>().GetTutorialStep("Intro"), -1);
	EXPECT_EQ(Get<TutorialService>().GetTutorialProgress("Intro"), 0);
	Get<TutorialService>().SetTutorialProgress("Intro", 3);
	Get<TutorialService>().CompleteTutorial("Boss", false);
	// A score of 0 is refused with code 400, which is logged and does not restart the game.
	Get<TutorialService>().SetFarmIntroductionPowerScore(0);
	EXPECT_TRUE(HasLogged("Error when setting farm introduction power score: 400"));
	EXPECT_EQ(restartReason, "");
	Reopen();
	EXPECT_EQ(Get<ITutorialReader>().GetTutorialStep("Intro"), 3);
	EXPECT_TRUE(Get<TutorialService>().IsTutorialCompleted("Boss"));
}

TEST_F(TutorialServiceTest, SkippingOpensEverythingAndSpendsTheFreeTries) {
	Get<TutorialService>().SkipFtue();
	EXPECT_EQ(Disagreements(), "");
	Reopen();
	// A result of 0 means that skipping left no feature to unlock.
	EXPECT_EQ(Get<FeaturesUnlockService>().UnlockAllFeatures(), 0);
	EXPECT_TRUE(Get<ITutorialReader>().freeDungeonPlayed());
}

TEST_F(TutorialServiceTest, TheEvolutionGiftComesOnce) {
	// Worked out before the first claim, so the last check covers both the gift, worth one rank-up
	// cost, and the refused second claim adding nothing.
	const std::int64_t coins = Amount(ItemType::SoftCurrency) + Get<Economy>().RankUpCost(2);
	Get<TutorialService>().ClaimEvolutionConsumables();
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("already been claimed", [&] { Get<TutorialService>().ClaimEvolutionConsumables(); });
	EXPECT_EQ(Amount(ItemType::SoftCurrency), coins);
}
