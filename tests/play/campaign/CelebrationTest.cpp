#include "game/badges/BadgeRepository.h"
#include "game/dex/DexService.h"
#include "game/quests/DailyQuestsService.h"
#include "play/campaign/CampaignPlay.h"

#include <gtest/gtest.h>

TEST(Celebration, BannersComeInTurnAndATapBringsTheNextAtOnce) {
	TestPlayer player(PreparedSave::MiddleGame);
	DisableBattles(player);
	player.WaitUntilGone("NotificationCelebrationView", 120);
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
	EXPECT_FALSE(player.SeesText("Chore done!"));
	FightUntil(player, "the last banner", [&] { return player.Sees("NotificationCelebrationView/New"); });
	EXPECT_FALSE(player.Sees("NotificationCelebrationView/Tier")) << "the badge has no such tier";
	player.WaitUntilGone("NotificationCelebrationView");
}
