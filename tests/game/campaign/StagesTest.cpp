#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreaRepository.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/campaign/DifficultyRepository.h"
#include "game/campaign/EnemyData.h"
#include "kit/GameLog.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

TEST(AreaIndex, NextWalksThroughTheCampaign) {
	const std::pair<AreaIndex, const char*> cases[] = {
		{{0, 0, 6}, "0-1-0"}, {{0, 11, 6}, "1-0-0"}, {{3, 11, 6}, "3-11-6"}, {{2, 4, 3}, "2-4-4"}};
	for (auto [stage, next] : cases) {
		stage.SetBossWave();
		EXPECT_EQ(stage.Next().ToText(), next);
		EXPECT_FALSE(stage.bossStage);
	}
	AreaIndex capture(0, 0, 0);
	capture.SetCaptureWave();
	EXPECT_TRUE(capture.Next().captureStage);
}

TEST(AreaIndex, OrderIgnoresTheFlags) {
	EXPECT_GT(AreaIndex(1, 0, 0), AreaIndex(0, 11, 6));
	EXPECT_LT(AreaIndex(0, 2, 0), AreaIndex(0, 2, 1));
	AreaIndex boss(0, 2, 1);
	boss.SetBossWave();
	EXPECT_EQ(boss, AreaIndex(0, 2, 1));
}

TEST(AreaIndex, TextsAndScores) {
	const AreaIndex last(3, 11, 6);
	EXPECT_EQ(last.ToAnalyticsString(), "4-12-7");
	EXPECT_EQ(last.ToAnalyticsLevelNumber(), "041207");
	EXPECT_EQ(AreaIndex(2, 5, 3).ToScore(), 20503);
	EXPECT_EQ(AreaIndex::FromScore(20503), AreaIndex(2, 5, 3));
	EXPECT_EQ(ToJson(AreaIndex(1, 2, 3)),
		R"({"Difficulty":1,"Area":2,"Level":3,"BossStage":false,"CaptureStage":false,"FinalFarmWave":false})");
}

TEST(AreasManager, FindsWavesAndLogsMissingOnes) {
	auto repository = FromJson<AreaRepository>(R"({"AreaList": [{"areaIndex": 3, "levels": [
		{"waves": [{"xpEarned": 45, "progressAdded": "34"}]}]}]})");
	const AreasManager areas(repository);
	EXPECT_EQ(&areas.GetAreaData({0, 3, 0}), &areas.GetAreaData({2, 3, 6}));
	EXPECT_EQ(areas.GetWave({0, 3, 0}, 0)->progressPerWaveBeaten, 34);

	GameLog log;
	EXPECT_EQ(areas.GetWave({0, 3, 0}, 1), nullptr);
	EXPECT_EQ(areas.GetWave({0, 3, 1}, 0), nullptr);
	EXPECT_EQ(areas.GetWave({0, 5, 0}, 0), nullptr);
	EXPECT_EQ(log.lines.size(), 3u);
	EXPECT_THROW(areas.GetAreaData({0, 5, 0}), ArgumentException);
}

class DifficultyManagerTest : public testing::Test {
protected:
	// Each table gives one rank or rarity only.
	DifficultyRepository repository = FromJson<DifficultyRepository>(
		R"({"DifficultyList": [{"Id": 0, "XpMultiplier": "1.5",
		"RuneLevel1To6Rarity": "0|70|30|0|0", "RuneLevel7Rarity": "0|0|0|100", "RuneBossRarity": "0|0|0|0|100",
		"RuneLevel1To6RankDrop": "0|100", "RuneLevel7RankDrop": "0|0|100", "RuneBossRankDrop": "0|0|0|100"},
		{"Id": 1, "RuneLevel1To6Rarity": "0|0"}]})");
	DifficultyManager difficulties{repository};
};

TEST_F(DifficultyManagerTest, EachKindOfStageHasItsOwnTable) {
	AreaIndex boss(0, 0, 2);
	boss.SetBossWave();
	EXPECT_EQ(difficulties.GetEquipmentRarity(boss), Rarity::Legendary);
	EXPECT_EQ(difficulties.GetEquipmentRank(boss), 3);
	EXPECT_EQ(difficulties.GetEquipmentRarity({0, 0, 6}), Rarity::Epic);
	EXPECT_EQ(difficulties.GetEquipmentRank({0, 0, 6}), 2);
	EXPECT_EQ(difficulties.GetEquipmentRank({0, 0, 5}), 1);
	EXPECT_EQ(difficulties.GetEquipmentRarity({1, 0, 0}), Rarity::Common);
}

TEST_F(DifficultyManagerTest, NamesTheRarityRange) {
	EXPECT_EQ(difficulties.GetMinAndMaxRarity(0, AreaLevelType::Level1to6), std::pair(1, 2));
	EXPECT_EQ(difficulties.GetEquipmentRarityRangeString(0), "2 - 3");
	EXPECT_EQ(difficulties.GetMinAndMaxRarity(1, AreaLevelType::Level1to6), std::pair(-1, -1));
	EXPECT_EQ(difficulties.GetEquipmentRarityRangeString(1), "0 - 0");
	EXPECT_EQ(difficulties.GetEquipmentRarityRangeString(7), "");
	EXPECT_TRUE(difficulties.IsLastDifficulty(1));
}

TEST_F(DifficultyManagerTest, ExperienceIsCutNotRounded) {
	WaveData wave;
	wave.xpPerWave = 45;
	EXPECT_EQ(AreaData().XpPerWave(wave, &difficulties, {0, 0, 0}), 67);
	EXPECT_EQ(AreaData().XpPerWave(wave, nullptr, {0, 0, 0}), 45);
}

TEST(AreaData, NamesCapturableCrittersOnce) {
	AreaData area;
	area.captureCritterPercentages = {{"a"}, {"b"}, {"a"}, {"c"}};
	EXPECT_EQ(area.GetAllCapturableCrittersId(), (std::vector<std::string>{"a", "b", "c"}));
}

TEST(EnemyData, PassivesKeepEmptyParts) {
	EnemyData enemy;
	EXPECT_TRUE(enemy.GetPassives().empty());
	enemy.passives = "a,,b";
	EXPECT_EQ(enemy.GetPassives(), (std::vector<std::string>{"a", "", "b"}));
}
