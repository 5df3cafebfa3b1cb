#include "game/badges/BadgeRepository.h"
#include "game/campaign/StageProgress.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dex/DexService.h"
#include "game/quests/DailyQuestsService.h"
#include "game/save/storages/PlayerStorage.h"
#include "play/campaign/CampaignPlay.h"

#include <gtest/gtest.h>

TEST(Celebration, BannersComeInTurnAndOneAfterATapOnceItsScreenIsClosed) {
	TestPlayer player(PreparedSave::MiddleGame);
	DisableBattles(player);
	player.WaitForText("Chore done!");
	player.WaitUntilGone("NotificationCelebrationView");
	const auto badge = player.Get<BadgeRepository>().badgeInformationList.front();
	player.Get<DexService>().onBadgeAchieved().Trigger({badge, 0});
	player.Get<DailyQuestsService>().CompleteNextQuest({}).Forget();
	player.Get<DexService>().onBadgeAchieved().Trigger({badge, badge->tierCount()});

	player.WaitFor("NotificationCelebrationView/Tier");
	player.WaitFor("NotificationCelebrationView/AdvancedImageCell");
	player.WaitForText("Chore done!");
	EXPECT_FALSE(player.Sees("NotificationCelebrationView/AdvancedImageCell"));
	player.Wait(0.5);
	player.Picture("celebration-quest");

	player.Tap("NotificationCelebrationView/Card");
	player.Wait(5);
	EXPECT_FALSE(player.Sees("NotificationCelebrationView"));
	FightUntil(player, "the last banner", [&] { return player.Sees("NotificationCelebrationView/New"); });
	EXPECT_FALSE(player.Sees("NotificationCelebrationView/Tier")) << "the badge has no such tier";
	player.WaitUntilGone("NotificationCelebrationView");
}

TEST(Celebration, AfterTheStartAndAfterEachScreenABannerLeavesTheButtonsToThePlayerFirst) {
	TestPlayer player(PreparedSave::MiddleGame);
	DisableBattles(player);
	player.Wait(2.5);
	EXPECT_FALSE(player.Sees("NotificationCelebrationView"));
	player.WaitForText("Chore done!"); // for coming today
	player.WaitUntilGone("NotificationCelebrationView");

	player.Tap("MenuTabView/Breed");
	player.WaitFor("BreedingView");
	player.Wait(1);
	player.Tap("MenuTabView/Breed");
	player.WaitUntilGone("BreedingView");
	player.Get<DailyQuestsService>().CompleteNextQuest({}).Forget();
	player.Wait(3);
	EXPECT_FALSE(player.Sees("NotificationCelebrationView"));
	player.WaitForText("Chore done!");
}

TEST(Celebration, NoBannerTakesATapThatIsMeantForTheBoss) {
	TestPlayer player(PreparedSave::MiddleGame,
		[](SaveBuilder& save) { save.Load<PlayerStorage>().progressInLatestArea = StageProgress::Full; });
	player.WaitFor("NotificationCelebrationView/Card");
	player.Wait(1);
	player.Picture("celebration-boss");
	EXPECT_TRUE(player.CanTap("BossButton")) << "beside the banner";
	player.WaitUntilGone("NotificationCelebrationView");
	FightUntilInReach(player, "BossButton");
	player.Tap("BossButton");
	player.Get<DailyQuestsService>().CompleteNextQuest({}).Forget();
	const auto& battle = player.Get<IGameplayReader>().onBattleSetupBinder();
	player.WaitUntil("the boss", [&] { return battle.value() == BattleType::Boss; });
	while (battle.value() == BattleType::Boss) {
		EXPECT_FALSE(player.Sees("NotificationCelebrationView"));
		player.Wait(0.5);
	}
	for (int second = 0; second < 7; ++second) {
		player.TapAt({360, 400});
		player.Wait(1);
		EXPECT_FALSE(player.Sees("NotificationCelebrationView")) << "while the player taps";
	}
	FightUntil(player, "the banner", [&] { return player.SeesText("Chore done!"); });
}

TEST(Celebration, WhatIsReachedUnderAPopupIsCelebratedWhenThePlayerCanSeeIt) {
	TestPlayer player(PreparedSave::MiddleGame);
	DisableBattles(player);
	player.WaitForText("Chore done!");
	player.WaitUntilGone("NotificationCelebrationView");
	player.Tap("MenuTabView/Breed");
	player.WaitFor("BreedingView");
	player.Get<DailyQuestsService>().CompleteNextQuest({}).Forget();
	player.Wait(5);
	player.Tap("MenuTabView/Breed");
	player.WaitForText("Chore done!");

	// Covered again before anybody could read it.
	player.Tap("SettingsButtonView");
	player.WaitFor("SettingsPopupView");
	EXPECT_FALSE(player.Sees("NotificationCelebrationView"));
	player.Wait(1);
	player.Back();
	player.WaitForText("Chore done!");
	player.WaitUntilGone("NotificationCelebrationView");
	player.Wait(2);
	EXPECT_FALSE(player.Sees("NotificationCelebrationView"));
}
