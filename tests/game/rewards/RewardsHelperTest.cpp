#include "game/rewards/RewardsHelper.h"
#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "game/data/EconomyRepository.h"

#include <gtest/gtest.h>

class SharedExperience : public testing::Test {
protected:
	void SetUp() override { repository.xpCurvesByRank = {{{10, 20, 30, 40, 50, 60, 70, 80, 90}}}; }

	static std::shared_ptr<CharacterInstance> Critter(const std::string& id, std::uint8_t level, std::int64_t xp) {
		auto critter = std::make_shared<CharacterInstance>();
		critter->SetUniqueId(id);
		critter->SetLevel(level);
		critter->SetXp(xp);
		return critter;
	}

	EconomyRepository repository;
	Economy economy{repository};
};

TEST_F(SharedExperience, EveryMemberGetsTheSame) {
	const std::vector party{Critter("a", 0, 0), Critter("b", 0, 0), Critter("c", 3, 0)};
	auto results = AddXpToParty(economy, party, 100, 0, RewardSource::Afk, nullptr);
	EXPECT_EQ(results.dictionary().At("a").level, 2);
	EXPECT_EQ(results.dictionary().At("a").xp, 3);
	EXPECT_TRUE(results.dictionary().At("a").levelUp);
	EXPECT_EQ(results.dictionary().At("c").xp, 33);
	EXPECT_FALSE(results.dictionary().At("c").levelUp);
	EXPECT_TRUE(AddXpToParty(economy, {}, 100, 0, RewardSource::Afk, nullptr).dictionary().empty());
}

TEST_F(SharedExperience, TheSimulationForetellsIt) {
	const struct {
		std::uint8_t level;
		std::int64_t xp;
		std::uint8_t cap;
	} cases[] = {{0, 0, 0}, {0, 5, 0}, {2, 29, 2}, {2, 0, 2}, {1, 0, 3}};
	for (const auto& [level, xp, cap] : cases) {
		const auto critter = Critter("a", level, xp);
		const CharacterXpAndLevel foretold = SimulateXpAdd(economy, *critter, 35, cap);
		const bool levelUp = critter->AddXp(35, economy, cap);
		EXPECT_EQ(foretold.level, critter->level());
		EXPECT_EQ(foretold.xp, critter->xp());
		EXPECT_EQ(foretold.levelUp, levelUp);
	}
	const auto critter = Critter("a", 0, 0);
	EXPECT_EQ(SimulateXpDistribution(economy, {nullptr, critter.get(), critter.get()}, 8, 0).list().size(), 2u);
}

// A faulty table from the configuration service.
TEST_F(SharedExperience, LevelsThatCostNothingDoNotCountEndlessly) {
	repository.xpCurvesByRank[0].xpRequiredToLevelUpByLevel.assign(300, 0);
	EXPECT_EQ(SimulateXpAdd(economy, *Critter("a", 3, 0), 35, 0).level, 3);
}
