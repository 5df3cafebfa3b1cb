#include "game/quests/DailyQuestsService.h"
#include "play/QuietPlay.h"

using QuestsPopup = QuietPlay;

TEST_F(QuestsPopup, ClosingDuringCollectAllLosesNoReward) {
	Start();
	auto& quests = player.Get<DailyQuestsService>();
	player.Tap("QuestsButtonView");
	const std::int64_t before = gems();
	player.Tap("QuestCellView/Collect");
	EXPECT_EQ(player.TextOf("Goal/Progress"), "1/5");

	for (int quest = 0; quest < 4; ++quest) quests.CompleteNextQuest({}).Forget();
	EXPECT_EQ(player.TextOf("Goal/Progress"), "5/5");
	player.Tap("CollectAll");
	popups().popupStack()->CloseAllPopups();
	ExpectRewardsToLand();
	EXPECT_TRUE(quests.finalQuestRewardCollected());
	EXPECT_EQ(gems(), before + 4 + 8);
}

TEST_F(QuestsPopup, ANewDayRebuildsTheList) {
	Start();
	player.Tap("QuestsButtonView");
	player.Tap("QuestCellView/Collect");
	player.WaitFor("QuestCellView/Check");
	player.Get<DailyQuestsService>().SetToRefreshInTen({}).Forget();
	player.WaitForText("New chores in 00:00:0");
	player.WaitUntilGone("QuestCellView/Check", 15);
	EXPECT_EQ(player.Count("Quests/QuestCellView"), 5);
}

TEST_F(QuestsPopup, ABannerShowsTheRewardsThatThePlayerHadLeft) {
	Start();
	for (const bool isOpen : {true, false}) {
		player.Get<DailyQuestsService>().CompleteNextQuest({}).Forget();
		player.Get<DailyQuestsService>().SetToRefreshInTen({}).Forget();
		if (!isOpen) player.Reopen(TimeSpan::FromSeconds(20));
		player.WaitForText("Chores paid!", 30);
		player.WaitFor("NotificationCelebrationView/AdvancedImageCell");
		player.Wait(1);
		player.Picture("left-rewards");
		player.WaitUntilGone("NotificationCelebrationView");
		ExpectRewardsToLand();
	}
}

TEST_F(QuestsPopup, NoBannerTellsOfQuestsThatThePlayerDoesNotHaveYet) {
	Start([](SaveBuilder& save) { save.FinishLessons(); }, PreparedSave::New);
	player.Get<DailyQuestsService>().SetToRefreshInTen({}).Forget();
	player.Reopen(TimeSpan::FromSeconds(20));
	for (int second = 0; second < 15; ++second) {
		player.Wait(1);
		EXPECT_FALSE(player.SeesText("Chores paid!") || player.SeesText("Chore done!"));
	}
}

TEST_F(QuestsPopup, GoClosesIt) {
	Start();
	player.Tap("QuestsButtonView");
	player.Tap("QuestCellView/Go[0]");
	player.WaitUntilGone("QuestsPopupView");
}
