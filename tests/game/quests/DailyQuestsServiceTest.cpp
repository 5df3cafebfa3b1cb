/*
 * Plays the daily quests through days, restarts and clock changes. Events raise the scores, the
 * service hands out a reward pack once for each finished quest and one for the whole list, and the
 * test applies these packs through the rewarder. At midnight the service itself pays what was left
 * uncollected and draws a new list. The tests steer this by passing time with the game open or by
 * reopening it later, then compare gems and the next refresh time.
 */
#include "game/quests/DailyQuestsService.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/events/QuestEvents.h"
#include "game/quests/IQuestsReader.h"
#include "game/quests/QuestData.h"
#include "game/quests/QuestsRepository.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewarderService.h"
#include "game/rules/RewardSource.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/QuestsStorage.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/time/DateTime.h"

#include <gtest/gtest.h>

namespace {

// In seconds, the unit that Pass and Reopen take.
constexpr double Hour = 3600;
constexpr QuestId Login{QuestType::Login, QuestDifficulty::Easy};
constexpr QuestId Capture{QuestType::CaptureWildCritters, QuestDifficulty::Easy};

class DailyQuestsServiceTest : public GameServicesFixture {
protected:
	DailyQuestsService& service() { return Get<DailyQuestsService>(); }
	std::int32_t ScoreOf(QuestId id) { return Get<IQuestsReader>().GetDailyQuestsProgress().At(id.ToText())->score; }
	// Tells whether there was a pack at all; a refused collection yields null, which is handed to
	// the rewarder just the same.
	bool Apply(const std::shared_ptr<RewardPack>& pack) {
		Get<IRewarderService>().ApplyRewardPack(pack.get(), RewardSource::DailyQuest);
		return pack != nullptr;
	}
	std::int64_t gems() { return Amount(ItemType::HardCurrency); }
	static std::int64_t GemsIn(const RewardPack& pack) {
		std::int64_t sum = 0;
		for (const auto& reward : pack.list()) {
			if (reward->ParseAsItemType() == ItemType::HardCurrency) sum += reward->rewardAmount;
		}
		return sum;
	}
	DateTime nextMidnight() const { return clock.now.AddDays(1).date(); }
};

} // namespace

TEST_F(DailyQuestsServiceTest, EventsScoreUpToTheTargetAndRewardsComeOnce) {
	// Opening the game has already scored the login, so this quest can be collected without any
	// event.
	EXPECT_EQ(ScoreOf(Login), 1);
	EXPECT_TRUE(Apply(service().TryCollectQuest(Login)));
	EXPECT_FALSE(service().hasClaimableQuests());

	// More captures than the target asks for, to show that the score stops there. The target must
	// not exceed 20 for this to hold.
	for (int capture = 0; capture < 20; ++capture) QuestEvents::TriggerCritterCaptured();
	EXPECT_EQ(ScoreOf(Capture), Get<QuestsRepository>().questMap.At(Capture)->targetScore);
	EXPECT_TRUE(service().hasClaimableQuests());
	// The score and later the collected state have to come from the save, or the quest would be
	// lost or paid twice.
	Reopen();
	EXPECT_TRUE(service().IsQuestClaimable(Capture));
	EXPECT_TRUE(Apply(service().TryCollectQuest(Capture)));
	EXPECT_TRUE(Apply(service().TryCollectFinalQuest()));
	EXPECT_EQ(Disagreements(), "");
	Reopen();
	EXPECT_FALSE(service().TryCollectQuest(Capture));
	EXPECT_FALSE(service().TryCollectFinalQuest());
}

TEST_F(DailyQuestsServiceTest, EachMidnightBringsAListOfDifferentTasks) {
	const QuestsConfig& config = Get<QuestsRepository>().dailyQuestsConfig;
	int refreshes = 0;
	service().notifyQuestsRefreshed().Bind([&refreshes] { ++refreshes; });
	for (int day = 1; day <= 5; ++day) {
		Apply(service().TryCollectQuest(Login));
		Apply(service().TryCollectFinalQuest());
		// A day and two seconds crosses midnight with a little time left for the refresh to run.
		Pass(24 * Hour + 2);
		EXPECT_EQ(refreshes, day);
		EXPECT_EQ(service().nextRefreshTime(), nextMidnight());
		EXPECT_TRUE(service().IsQuestClaimable(Login));
		EXPECT_FALSE(service().finalQuestRewardCollected());

		// Add returns false for a type already present, so two difficulties of the same task in
		// one list fail here. The size then shows that no group of the list came up short.
		OrderedSet<QuestType> types;
		for (const auto& [quest, progress] : service().GetOnGoingQuests()) EXPECT_TRUE(types.Add(quest.type));
		EXPECT_EQ(std::ssize(types),
			std::ssize(config.mustHaveQuests) + config.easyQuestsCount + config.mediumQuestsCount +
				config.hardQuestsCount);
	}
}

TEST_F(DailyQuestsServiceTest, WhatWasEarnedAndNotCollectedIsPaidOnceBeforeNewQuestsCome) {
	for (const bool isOpen : {true, false}) {
		for (int quest = 0; quest < 5; ++quest) service().CompleteNextQuest({}).Forget();
		// Added up before the day ends, since the list is replaced then. Each quest on it is
		// counted, so all must be complete by now.
		std::int64_t expected = gems() + GemsIn(*Get<QuestsRepository>().dailyQuestsConfig.completionRewards);
		for (const auto& [quest, progress] : service().GetOnGoingQuests()) expected += GemsIn(*quest.rewardPack);

		// The day ends once with the game running and once with it closed; both ways have to pay
		// the same.
		isOpen ? Pass(24 * Hour + 2) : Reopen(24 * Hour);
		EXPECT_EQ(gems(), expected);
		EXPECT_EQ(Disagreements(), "");
		EXPECT_FALSE(service().finalQuestRewardCollected());
		EXPECT_EQ(service().nextRefreshTime(), nextMidnight());
		// The payment must already be on the disk: gems that were only in memory would be gone
		// now. The reopening after it shows that nothing is paid a second time.
		Restart(); // without a save
		EXPECT_EQ(gems(), expected);
		Reopen();
		EXPECT_EQ(gems(), expected);
	}
}

TEST_F(DailyQuestsServiceTest, ARewardThatCannotBePaidHoldsUpNeitherTheOthersNorTheNewList) {
	service().CompleteNextQuest({}).Forget();
	// Login is complete from the start, so its reward is due at midnight, and the item named here
	// cannot be paid. The gems of the other finished quest must arrive all the same.
	Get<QuestsRepository>().questMap.At(Login)->rewardPack = std::make_shared<RewardPack>(
		RewardPack::Rewards{std::make_shared<Reward>(RewardType::Item, "Moonstone", 1)});
	const std::int64_t before = gems();
	Pass(24 * Hour + 2);
	EXPECT_GT(gems(), before);
	EXPECT_EQ(Disagreements(), "");
	EXPECT_EQ(service().nextRefreshTime(), nextMidnight());
}

TEST_F(DailyQuestsServiceTest, NeitherTheBackgroundNorAWrongClockHoldsUpTheRefresh) {
	AppStateChangedEvent::Trigger(ApplicationState::Paused);
	clock.Pass(20 * Hour);
	AppStateChangedEvent::Trigger(ApplicationState::Focused);
	Pass(1);
	EXPECT_EQ(service().nextRefreshTime(), nextMidnight());

	// The wait ends an hour before the list does.
	clock.now = clock.now.AddHours(-1);
	// If the clock showed 10:00, the wait was 14 hours. Set back to 09:00, it ends near 23:00,
	// when the list is still good: 15 hours less one, plus 2 seconds. The service has to wait
	// again, and the next hour passes midnight.
	Pass((nextMidnight() - clock.now).totalSeconds() - Hour + 2);
	Pass(Hour);
	EXPECT_EQ(service().nextRefreshTime(), nextMidnight());

	// A year back, the saved refresh time lies far in the future. Keeping it would leave the
	// player with the same list until then.
	Reopen(-365 * 24 * Hour);
	EXPECT_EQ(service().nextRefreshTime(), nextMidnight());
}

TEST_F(DailyQuestsServiceTest, AListWithAQuestThatTheDataLacksIsReplaced) {
	// Both a progress without content and a null one must be survived on loading, each under a key
	// for which there is no quest.
	for (const auto& lacking : {std::make_shared<QuestProgress>(), std::shared_ptr<QuestProgress>()}) {
		Saved<QuestsStorage>().dailyQuestsProgress.Set("Undefined_Easy", lacking);
		Get<DataPersistenceService>().Save();
		Reopen();
		EXPECT_FALSE(Get<IQuestsReader>().GetDailyQuestsProgress().Contains("Undefined_Easy"));
	}
}
