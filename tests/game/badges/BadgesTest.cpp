/*
 * Checks badges from their tiers to the notification shown for them. Scores are turned into tier
 * indexes and progress, and an entry remembers what was reached and collected. The repository
 * sorts its badges in Prepare and then finds those that an event counts for, by asking their
 * conditions. All tier indexes start at zero, and -1 means none.
 */
#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeNotificationData.h"
#include "game/badges/BadgeRepository.h"
#include "game/dex/CritterDexEntry.h"
#include "game/rewards/RewardPack.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

namespace {

BadgeInformation ThreeTiers() {
	BadgeInformation badge;
	badge.tiers = {{BadgeTier::Bronze, 10, nullptr}, {BadgeTier::Silver, 50, nullptr}, {BadgeTier::Gold, 100, nullptr}};
	return badge;
}

} // namespace

TEST(BadgeInformation, TiersAreReachedByScore) {
	const BadgeInformation badge = ThreeTiers();
	// The highest tier whose score is reached counts: 49 is still Bronze, and 500 stays at Gold.
	const std::pair<int, int> tiers[] = {{9, -1}, {10, 0}, {49, 0}, {100, 2}, {500, 2}};
	for (const auto& [score, tier] : tiers) {
		EXPECT_EQ(badge.GetTierIndexForScore(score), tier) << score;
	}
	EXPECT_EQ(badge.maxScore(), 100);
	EXPECT_EQ(BadgeInformation().maxScore(), 0);
}

TEST(BadgeDexEntry, RewardsAreCollectedOnce) {
	const BadgeInformation badge = ThreeTiers();
	BadgeDexEntry entry;
	entry.currentScore = 60;
	// A score of 60 reaches Bronze and Silver. They are offered lowest first, and then nothing,
	// since Gold needs 100.
	EXPECT_EQ(entry.GetNextUncollectedTier(&badge), 0);
	entry.CollectTierReward(0);
	EXPECT_EQ(entry.GetNextUncollectedTier(&badge), 1);
	entry.CollectTierReward(1);
	EXPECT_EQ(entry.GetNextUncollectedTier(&badge), -1);
	EXPECT_EQ(entry.GetNextUncollectedTier(nullptr), -1);

	BadgeDexEntry other;
	other.CollectTierReward(2);
	other.CollectTierReward(0);
	other.CollectTierReward(2);
	// Collected tiers are kept in order and without duplicates.
	EXPECT_EQ(other.collectedTiers, (std::vector{0, 2}));

	entry.RecordTierAchievement(1, 1000);
	// The first time stays, so repeating the call does no harm.
	entry.RecordTierAchievement(1, 2000);
	EXPECT_EQ(entry.GetTierAchievedTimestamp(1), 1000);
	EXPECT_FALSE(entry.GetTierAchievedDateTimeUtc(2));
}

TEST(BadgeDexEntry, ProgressToTheNextTier) {
	const BadgeInformation badge = ThreeTiers();
	// Progress runs from one tier's score to the next: 30 gives (30 - 10) / (50 - 10), or 50
	// percent. It restarts at zero on reaching a tier and stays at 100 after the last.
	const std::pair<int, float> cases[] = {{5, 50}, {10, 0}, {30, 50}, {75, 50}, {100, 100}};
	for (const auto& [score, percentage] : cases) {
		BadgeDexEntry entry;
		entry.currentScore = score;
		EXPECT_EQ(entry.GetCurrentTierProgress(&badge), percentage) << score;
	}
	EXPECT_EQ(BadgeDexEntry().GetCurrentTierProgress(nullptr), 0);
}

TEST(DexEntries, LeaveOutDefaults) {
	EXPECT_EQ(ToJson(CritterDexEntry()), "{}");
	// The two collections are written even when empty, unlike the entry's other fields.
	EXPECT_EQ(ToJson(BadgeDexEntry()), R"({"CollectedTiers":[],"TierAchievedTimestamps":{}})");
}

class BadgeRepositoryTest : public testing::Test {
protected:
	static std::string Ids(const BadgeRepository::Badges& badges) {
		std::string ids;
		for (const auto& badge : badges) {
			ids += badge->id + " ";
		}
		return ids;
	}

	// Sorting happens here, and the expected texts below depend on it.
	void SetUp() override { repository.Prepare(); }

	BadgeRepository repository = FromJson<BadgeRepository>(R"({"BadgeInformationList": [
		{"Id": "den_any", "Category": "Dungeon", "Condition": {"Kind": "DungeonCompletionCondition"}},
		{"Id": "den", "Category": "Dungeon", "Condition": {"Kind": "DungeonCompletionCondition", "DungeonId": "spore"}},
		{"Id": "win", "Category": "Battle", "SortOrder": 2, "Condition": {"Kind": "BattleWinCondition"}},
		{"Id": "win_0", "Category": "Battle", "SortOrder": 1,
			"Condition": {"Kind": "BattleWinCondition", "SpecificArea": {"Area": 1}, "IsPvP": false}},
		{"Id": "area", "Category": "Campaign", "Condition": {"Kind": "CampaignAreaCondition", "AreaIndex": {"Area": 3}}},
		{"Id": "stage", "Category": "Campaign", "Condition": {"Kind": "CampaignAreaCondition",
			"AreaIndex": {"Difficulty": 1, "Area": 3, "Level": 6}, "MatchAnyDifficulty": false}},
		{"Id": "coins", "Category": "Critter", "Condition": {"Kind": "ItemCollectionCondition", "ItemType": 1}}]})");
};

TEST_F(BadgeRepositoryTest, FindsTheBadgesAnEventCountsFor) {
	// Categories come first, then SortOrder, then the id, which puts den before den_any although
	// it was listed after it. Searches keep this order.
	EXPECT_EQ(Ids(repository.badgeInformationList), "area stage win_0 win coins den den_any ");
	EXPECT_EQ(Ids(repository.GetBadgesForArea({0, 3, 2})), "area ");
	// The stage badge wants its own difficulty and level, while the area badge takes any
	// difficulty.
	EXPECT_EQ(Ids(repository.GetBadgesForArea({1, 3, 6})), "area stage ");
	// A detail that is not given rules out no badge.
	EXPECT_EQ(Ids(repository.GetBadgesForBattles(std::nullopt, std::nullopt)), "win_0 win ");
	EXPECT_EQ(Ids(repository.GetBadgesForBattles(AreaIndex(0, 1, 0), false)), "win_0 win ");
	// Another area, and PvP as well, so only the badge without such limits is left.
	EXPECT_EQ(Ids(repository.GetBadgesForBattles(AreaIndex(0, 2, 0), true)), "win ");
	EXPECT_EQ(Ids(repository.GetBadgesForDungeon("")), "den den_any ");
	EXPECT_EQ(Ids(repository.GetBadgesForDungeon("other")), "den_any ");
	EXPECT_EQ(Ids(repository.GetBadgesForItemType(ItemType::SoftCurrency)), "coins ");
	EXPECT_EQ(Ids(repository.GetBadgesByConditionType<BattleWinCondition>()), "win_0 win ");
	EXPECT_FALSE(DungeonCompletionCondition().Matches(""));
}

TEST_F(BadgeRepositoryTest, ConditionsKeepTheirKind) {
	// The repository was sorted before it was written, so the copy has the same order without
	// Prepare.
	const auto copy = FromJson<BadgeRepository>(ToJson(repository));
	EXPECT_TRUE(Equals(copy.badgeInformationList, repository.badgeInformationList));
	// An unknown kind must fail loudly, because there is no condition type to create for it.
	EXPECT_THROW(FromJson<BadgeInformation>(R"({"Condition": {"Kind": "Nothing"}})"), JsonException);
}

TEST(BadgeNotificationData, NamesTierAndReward) {
	auto badge = std::make_shared<BadgeInformation>(ThreeTiers());
	badge->tiers[1].rewardPack = std::make_shared<RewardPack>();
	const BadgeNotificationData silver(badge, BadgeTier::Silver);
	EXPECT_EQ(silver.tierIndex(), 1);
	EXPECT_EQ(silver.rewardPack(), badge->tiers[1].rewardPack);
	EXPECT_EQ(silver.badgeTierIcon()->sprite, "medal_achievement_silver");
	// The badge has no such tier, so index, reward and icon are all missing, without an exception.
	const BadgeNotificationData diamond(badge, BadgeTier::Diamond);
	EXPECT_EQ(diamond.tierIndex(), -1);
	EXPECT_EQ(diamond.rewardPack(), nullptr);
	EXPECT_FALSE(diamond.badgeTierIcon());
}
