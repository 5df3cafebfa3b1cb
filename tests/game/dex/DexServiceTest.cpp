#include "game/dex/DexService.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeRepository.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/dex/IDexClient.h"
#include "game/dex/IDexReader.h"
#include "game/events/QuestEvents.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/rewards/RewarderService.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace {

using enum CharacterAge;

class DexServiceTest : public GameServicesFixture {
protected:
	DexServiceTest() { SetAmount(ItemType::HardCurrency, 0); }

	DexService& service() { return Get<DexService>(); }
	IDexReader& dex() { return Get<IDexReader>(); }
	std::int32_t ScoreOf(const std::string& badge) { return dex().GetBadgeEntry(badge)->currentScore; }
	void Show(const std::shared_ptr<RewardPack>& pack) {
		Get<IRewarderService>().ApplyRewardPack(pack.get(), RewardSource::Dex);
	}
};

} // namespace

TEST_F(DexServiceTest, ASpeciesScoresOnceAndItsScoreIsTheSameAfterAStart) {
	const std::int64_t before = dex().score().value();
	GiveCritter("polarbear");
	GiveCritter("polarbear");
	EXPECT_FALSE(service().AddCritter("no_such_species", Baby));
	EXPECT_EQ(dex().score().value(), before + 20);
	Reopen();
	EXPECT_EQ(dex().score().value(), before + 20);
	EXPECT_TRUE(service().Captured("polarbear", Baby));
	EXPECT_FALSE(service().Captured("polarbear", Adult));
	EXPECT_THROW(dex().IsCaught("polarbear", Undefined), ArgumentException);
}

TEST_F(DexServiceTest, ARewardIsPaidOnceAlsoWhenTheGameEndsBeforeItIsShown) {
	EXPECT_TRUE(dex().hasAnyRewardToCollect().value());
	service().TryCollectReward("chicken", Baby);
	EXPECT_FALSE(dex().hasAnyRewardToCollect().value());
	Reopen();
	EXPECT_EQ(Amount(ItemType::HardCurrency), 1);
	ExpectRestart(
		"Reward already collected for critter: chicken, isBaby: True, babyCollected: True, adultCollected: False",
		[&] { service().TryCollectReward("chicken", Baby); });
	EXPECT_EQ(Amount(ItemType::HardCurrency), 1);
}

TEST_F(DexServiceTest, EventsCountForTheirBadgesUpToTheLastTier) {
	for (int victory = 0; victory < 6; ++victory) QuestEvents::TriggerAreaCompleted({victory % 2, 3, 6});
	QuestEvents::TriggerEnemyDefeated();
	QuestEvents::TriggerCritterBreed("bee_pig");
	QuestEvents::TriggerCritterEvolved("rat", 3);
	for (const int level : {4, 2, 7}) QuestEvents::TriggerDungeonVictory("iron_wardrobe", 0, level);

	const std::pair<const char*, int> scores[] = {{"area_3", 4}, {"area_2", 0}, {"bonks", 1}, {"nest", 1},
		{"nest_bee_pig", 1}, {"nest_cat_owl", 0}, {"evolve", 1}, {"evolve_3", 1}, {"evolve_5", 0},
		{"den_iron_wardrobe", 8}, {"den_frost_larder", 0}};
	for (const auto& [badge, score] : scores) EXPECT_EQ(ScoreOf(badge), score) << badge;
	EXPECT_FALSE(service().CanUnlockBadge("area_3"));
	ExpectRestart("Score to add must be positive: -3", [&] { service().SetBadgeScore("den_iron_wardrobe", 5); });
}

TEST_F(DexServiceTest, TiersAreAnnouncedInOrderAndCollectedOneByOne) {
	std::string announced;
	service().onBadgeAchieved().Bind([&](const BadgeAchievement& reached) {
		announced += Format("{0}:{1} ", reached.badge->id, reached.tierIndex);
	});
	service().AddBadgeScore("area_0", 2);
	EXPECT_EQ(announced, "area_0:0 area_0:1 ");
	EXPECT_EQ(Saved<BadgeDexStorage>().GetEntry("area_0")->GetTierAchievedTimestamp(1), clock.now.unixSeconds());
	EXPECT_TRUE(dex().hasAnyBadgeRewardToCollect().value());
	EXPECT_FALSE(service().CanCollectBadgeTier("area_0", 2));

	Get<BadgeRepository>().Find("area_0")->tiers[0].rewardPack = nullptr;
	Get<BadgeRepository>().Find("area_0")->tiers[1].rewardPack = RewardPackBuilder().WithHardCurrency(20).BuildPack();
	Show(service().TryCollectBadgeTierReward("area_0", 1));
	Show(service().TryCollectBadgeReward("area_0"));
	EXPECT_EQ(Amount(ItemType::HardCurrency), 20 + 5);
	EXPECT_FALSE(dex().hasAnyBadgeRewardToCollect().value());
	EXPECT_FALSE(service().TryCollectBadgeReward("area_0"));
	EXPECT_FALSE(service().TryCollectBadgeTierReward("area_0", -1));
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("Tier 1 reward already collected", [&] { service().TryCollectBadgeTierReward("area_0", 1); });
	ExpectRestart("Tier 2 is not achieved", [&] { service().TryCollectBadgeTierReward("area_0", 2); });
}

TEST_F(DexServiceTest, TheBackendSkipsWhatIsWrongInABatchOfScores) {
	const auto answer = Get<IDexClient>().AddBadgeScores({{"", 1}, {"nest", 0}, {"unknown", 2}, {"bonks", 7}}, {});
	EXPECT_EQ(answer.result().code, 200);
	Reopen();
	EXPECT_EQ(ScoreOf("bonks"), 7);
	EXPECT_EQ(ScoreOf("nest") + ScoreOf("unknown"), 0);
}

TEST_F(DexServiceTest, ASpeciesLivesInTheFirstAreaThatHasIt) {
	const auto areas = Get<AreasManager>().GetAllAreas();
	OrderedSet<std::string> seen;
	for (const auto& area : areas) {
		for (const auto& wild : area->captureCritterPercentages) {
			EXPECT_EQ(dex().GetCharacterFoundArea(wild.critterId) == area, seen.Add(wild.critterId)) << wild.critterId;
		}
	}
	EXPECT_EQ(dex().GetCharacterFoundArea("bee_pig"), areas.front());
}
