/*
 * Checks the quest data itself: the text form of ids, the lookup tables that Prepare builds from
 * JSON, and the copying of rewards.
 */
#include "game/quests/QuestsRepository.h"
#include "game/rewards/RewardPack.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

TEST(QuestId, TextForm) {
	EXPECT_EQ(QuestId(QuestType::PlayTime, QuestDifficulty::Hard).ToText(), "PlayTime_Hard");
	EXPECT_EQ(QuestId::FromText("PlayTime_Hard"), QuestId(QuestType::PlayTime, QuestDifficulty::Hard));
	EXPECT_EQ(QuestId::FromText("9_2"), QuestId(QuestType::PlayTime, QuestDifficulty::Hard))
		<< "saves hold the numbers";
	// A part is missing, the case is wrong, or the difficulty is unknown: each is refused instead
	// of read as some default.
	for (const char* text : {"PlayTime", "playtime_Hard", "PlayTime_Easier", ""}) {
		EXPECT_THROW(QuestId::FromText(text), ArgumentException) << text;
	}
}

TEST(QuestsRepository, GroupsQuestsAndRefusesTwins) {
	auto repository = FromJson<QuestsRepository>(R"({"dailyQuestsConfig": {"Quests": [
		{"Type": "Login", "Difficulty": "Easy", "TargetScore": 1},
		{"Type": "PlayTime", "Difficulty": "Hard"}, {"Type": "PlayTime", "Difficulty": "Easy"}]}})");
	repository.Prepare();
	const auto& groups = repository.dailyQuestsConfig.questsByDifficulty;
	EXPECT_EQ(groups.At(QuestDifficulty::Easy).size(), 2u);
	// A difficulty without quests has no group at all, so it must be looked up with care.
	EXPECT_FALSE(groups.Contains(QuestDifficulty::Medium));
	EXPECT_EQ(repository.questMap.At({QuestType::Login, QuestDifficulty::Easy})->targetScore, 1);

	// The repeated entry is PlayTime with Hard. PlayTime alone may occur twice, as above; the pair
	// of type and difficulty may not.
	repository.dailyQuestsConfig.quests.push_back(repository.dailyQuestsConfig.quests[1]);
	EXPECT_THROW(repository.Prepare(), ArgumentException);
}

TEST(QuestData, AClonesRewardIsItsOwn) {
	QuestData quest;
	EXPECT_EQ(Clone(quest).rewardPack, nullptr);
	quest.rewardPack = std::make_shared<RewardPack>(
		RewardPack::Rewards{std::make_shared<Reward>(ItemType::SoftCurrency, 5)});
	// The copy reaches down to the single rewards. Were only the list copied, the 9 would show up
	// in the original too.
	Clone(quest).rewardPack->list()[0]->rewardAmount = 9;
	EXPECT_EQ(quest.rewardPack->list()[0]->rewardAmount, 5);
}
