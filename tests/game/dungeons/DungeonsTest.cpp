#include "game/dungeons/DungeonConfig.h"
#include "game/dungeons/DungeonProgress.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

TEST(DungeonDifficultyData, ALevelScalesTheWaves) {
	const auto dungeon = FromJson<DungeonDifficultyData>(R"({
		"Levels": [{"XpMultiplier": 1.5, "CoinsMultiplier": 0.5, "MinionLevelOffset": 2, "BossLevelOffset": 5,
			"BossRankOffset": 1}],
		"waves": [{}, {}, {"Xp": 100, "Coins": 35, "EnemyCountDatas": [
			{"enemyCount": 1, "enemyAreaData": {"critterId": "boss", "level": 20, "rank": 2, "stageType": "Boss"}},
			{"enemyCount": 3, "enemyAreaData": {"critterId": "wild", "level": 20, "rank": 2, "stageType": "Capturable"}}]}]})");
	const DungeonWave wave = dungeon.GetBossWave(0);
	EXPECT_EQ(wave.xp, 150);
	EXPECT_EQ(wave.coins, 17);
	EXPECT_EQ(wave.enemyCountDatas[0].enemyAreaData.level, 25);
	EXPECT_EQ(wave.enemyCountDatas[0].enemyAreaData.rank, 3);
	EXPECT_EQ(wave.enemyCountDatas[1].enemyAreaData.level, 22);
	EXPECT_EQ(wave.enemyCountDatas[1].enemyCount, 3);
	EXPECT_EQ(dungeon.GetRawBossWave().enemyCountDatas[0].enemyAreaData.level, 20);

	EXPECT_FALSE(dungeon.IsLevelValid(-1));
	EXPECT_FALSE(dungeon.IsLevelValid(1));
	EXPECT_THROW(dungeon.GetWave(3, 0), ArgumentException);
	EXPECT_THROW(dungeon.GetWave(0, 1), ArgumentException);
	EXPECT_THROW(DungeonDifficultyData().GetRawBossWave(), ArgumentException);
}

TEST(DungeonLevelData, RanksThatCanDrop) {
	DungeonLevelData level;
	EXPECT_EQ(level.GetMinMaxRanks(), (std::pair<std::uint8_t, std::uint8_t>(0, 0)));
	level.equipmentRankWeights = {{1, 0}, {4, 60}, {2, 40}, {5, 0}};
	EXPECT_EQ(level.GetMinMaxRanks(), (std::pair<std::uint8_t, std::uint8_t>(2, 4)));
}

TEST(DungeonProgress, IsKeptInTheSave) {
	DungeonProgress progress;
	progress.selectedParty[1] = "critter";
	progress.completionTimesByDifficulty[0] = {TimeSpan::FromMinutes(1), TimeSpan::FromSeconds(90)};
	progress.levelAttemptsByDifficulty[0][2] = 4;
	const std::string json = ToJson(progress);
	EXPECT_EQ(json,
		R"({"Unlocked":false,"CurrentDifficulty":0,"CurrentLevel":0,"SelectedLevel":0,)"
		R"("SelectedParty":[null,"critter",null,null,null],)"
		R"("CompletionTimesByDifficulty":{"0":["00:01:00","00:01:30"]},)"
		R"("LevelAttemptsByDifficulty":{"0":{"2":4}}})");
	const auto read = FromJson<DungeonProgress>(json);
	EXPECT_TRUE(Equals(read, progress));
	EXPECT_EQ(read.GetCompletionTime(0, 1), TimeSpan::FromSeconds(90));
	EXPECT_FALSE(read.GetCompletionTime(0, 2));
	EXPECT_FALSE(read.GetCompletionTime(1, 0));
}
