#include "game/fuzz/RandomPlayer.h"

#include <gtest/gtest.h>

TEST(RandomRequests, ServicesAndBackendsNeverDisagree) {
	RandomPlayer player(1);
	player.Play(2'000);

	// The player has come far enough to try everything.
	for (const char* kind : {"Fight", "Capture", "Travel", "RunDungeon", "Sweep", "CollectQuest", "CollectTimeAway",
			 "LevelUp", "RankUp", "SkillUp", "UnlockSkill", "SellCritters", "Breed", "Equip", "TakeOff", "UpgradeRelic",
			 "SellRelics", "CollectDexReward", "CollectBadge", "Buy", "Restock"}) {
		EXPECT_GT(player.accepted[kind], 0) << kind;
	}
	EXPECT_GT(player.refused, 20);
}

// Ten players with 20,000 requests each, so that the beginning of the game is tried more than once.
class RandomRequestsLong : public testing::TestWithParam<int> {};

TEST_P(RandomRequestsLong, ServicesAndBackendsNeverDisagree) {
	RandomPlayer(static_cast<std::uint64_t>(GetParam())).Play(20'000);
}

INSTANTIATE_TEST_SUITE_P(, RandomRequestsLong, testing::Range(2, 12));
