/*
 * Checks how the economy answers questions of price, chance and progress from its repository. The
 * economy reads the repository it was built on, so a test can fill in the tables it needs
 * afterwards and ask at once. Where data are lacking the answers differ: some lookups take the
 * last entry, some return a default, some log and go on, and some throw.
 */
#include "game/data/Economy.h"
#include "game/data/EconomyRepository.h"
#include "kit/GameLog.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

class EconomyTest : public testing::Test {
protected:
	EconomyRepository repository;
	// Has to follow the repository, which it is built on and keeps reading.
	Economy economy{repository};
};

TEST_F(EconomyTest, LevelsAndExperience) {
	// Rank 4 gives (4 + 1) * 10 - 1 = 49; from rank 5 on the limit stays at 59.
	const std::pair<int, int> maxLevels[] = {{0, 9}, {4, 49}, {5, 59}, {9, 59}};
	for (const auto& [rank, level] : maxLevels) {
		EXPECT_EQ(economy.MaxLevelPerRank(rank), level);
	}
	repository.xpCurvesByRank = {{{16, 20}}, {{30}}};
	EXPECT_EQ(economy.XpRequiredForLevel(0, 1), 20);
	// Past the end of a curve the cost is out of reach, so no further level can be paid for. A
	// rank past the last curve, as below, is logged and uses that last curve instead.
	EXPECT_EQ(economy.XpRequiredForLevel(0, 2), INT64_MAX);

	GameLog log;
	EXPECT_EQ(economy.XpRequiredForLevel(7, 0), 30);
	ASSERT_EQ(log.lines.size(), 1u);
	EXPECT_TRUE(log.lines[0].starts_with(
		"exception: Attempting to fetch index out of range: index 7, max 2, at XpRequiredForLevel"));
}

TEST_F(EconomyTest, TablesAreIndexedEachInItsOwnWay) {
	repository.critterShopRarityPrice = {300, 1500};
	repository.skillUpgradeCostByRarity = {0, 200, 400};
	repository.gachaWeightsPerRarity = {0, 0.0255f};
	repository.itemShopStarPrice = {0, 100};
	repository.itemShopRarityPriceMultiplier = {1.25f, 1.234f};
	repository.rosterExpansionCosts = {10, 20};
	repository.increaseXpByRank = {5, 20, 100};
	// Critter prices start with Common at index 0, upgrade costs and gacha weights at index 1. The
	// weight is turned into thousandths and cut: 25.5 gives 25.
	EXPECT_EQ(economy.CritterBuyPrice(Rarity::Common), 300);
	EXPECT_EQ(economy.SkillUpCost(Rarity::Common), 200u);
	EXPECT_EQ(economy.GachaChance(Rarity::Common), 25);
	// The star price times the factor of the rarity, rounded up: 100 * 1.234 = 123.4 gives 124.
	EXPECT_EQ(economy.ShopEquipmentPrice(Rarity::Common, 1), 125);
	EXPECT_EQ(economy.ShopEquipmentPrice(Rarity::Uncommon, 1), 124);
	EXPECT_EQ(economy.RosterExpansionCost(7), 20);
	// Three at 5 and one at 100. The index is the number in the consumable's name less one.
	EXPECT_EQ(economy.LevelUpCost({}, {{ItemType::XpConsumable1, 3}, {ItemType::RankUpConsumable3, 1}}), 115);
	EXPECT_EQ(economy.LevelUpCost({}, {}), 0);
	EXPECT_THROW(economy.LevelUpCost({}, {{ItemType::SoftCurrency, 1}}), ArgumentException);
	// Epic lies past the two prices and throws, whereas the roster cost above falls back to its
	// last entry.
	EXPECT_THROW(economy.CritterBuyPrice(Rarity::Epic), ArgumentException);
}

TEST_F(EconomyTest, SlotsAndChests) {
	repository.partySlotCost1 = 120;
	repository.partySlotCost2 = 400;
	repository.wavesPerChestNormal = 10;
	repository.wavesPerChestFinal = 8;
	// Slot 3 has the first price; slots 2 and 4 have the second.
	EXPECT_EQ(economy.PartySlotUnlockCost(3), 120u);
	EXPECT_EQ(economy.PartySlotUnlockCost(2), 400u);
	EXPECT_EQ(economy.PartySlotUnlockCost(4), 400u);
	// One less than the waves in the data: level 5 takes the normal 10 and gives 9, level 6 the
	// final 8 and gives 7.
	EXPECT_EQ(economy.GetFarmWavesForChest(5), 9);
	EXPECT_EQ(economy.GetFarmWavesForChest(6), 7);
}

TEST_F(EconomyTest, StoreDrawsFollowTheOdds) {
	repository.itemShopRarityChance = {0, 100};
	repository.itemShopRankChance = {0, 100};
	int commons = 0;
	for (int i = 0; i < 2000; ++i) {
		// Looks at the next draw and puts the state back, so the economy then draws the same
		// number.
		const RandomState state = Random::state();
		const bool drawIsZero = Random::Range(0, 100) == 0;
		Random::SetState(state);
		// A draw of 0 falls to Common even at a chance of 0. The rank, with the same odds, stays
		// at 1 throughout.
		EXPECT_EQ(economy.GenerateShopItemRarity(), drawIsZero ? Rarity::Common : Rarity::Uncommon);
		EXPECT_EQ(economy.GenerateShopItemRank(), 1);
		commons += drawIsZero;
	}
	// About 20 of the 2000 draws are 0, so this fails only if the special case was hardly tested.
	EXPECT_GT(commons, 0);
}

TEST_F(EconomyTest, WhatTheDataLackHasADefault) {
	// A missing price comes out as the highest possible, so the item is not given away for
	// nothing.
	EXPECT_EQ(economy.ConsumablePrice(ItemType::XpConsumable1), INT32_MAX);
	EXPECT_EQ(economy.ConsumableXpGain(ItemType::XpConsumable1), 0);
	EXPECT_EQ(economy.GetFreeCurrencyLimit(ItemType::SoftCurrency), -1);
	EXPECT_EQ(economy.GetFreeCurrencyLimit(ItemType::TamingCharm), 10);
	EXPECT_EQ(economy.GetFreeCurrencyRate(ItemType::SoftCurrency), 0);
	EXPECT_EQ(economy.GetDexScore(Rarity::Mythic), 0);
	repository.evolutionConsumablesTutorialRewards = {
		ItemType::XpConsumable1, ItemType::XpConsumable1, ItemType::RankUpConsumable3};
	EXPECT_EQ(economy.EvolutionConsumablesTutorialRewards().At(ItemType::XpConsumable1), 2);
}

TEST_F(EconomyTest, ABossStageFindsTheCoinsOfItsPlainStage) {
	Populate(repository, R"({"CoinsPerAreaAndLevel": [{"Difficulty": 1, "Area": 2, "Level": 3, "Coins": 70}]})");
	repository.Prepare();
	AreaIndex boss(1, 2, 3);
	// Marks the same stage as a boss wave, which must not keep the lookup from finding its entry.
	boss.SetBossWave();
	EXPECT_EQ(economy.GetAreaLevelCoinRewards(boss), 70);

	GameLog log;
	EXPECT_EQ(economy.GetAreaLevelCoinRewards({0, 1, 6}), 50);
	EXPECT_EQ(economy.GetAreaLevelBossCoinRewards({0, 1, 6}), 500);
	EXPECT_EQ(log.lines,
		(std::vector<std::string>{"exception: Failed to fetch coin rewards for 0-1-6",
			"exception: Failed to fetch coin rewards for boss at 0-1-6"}));
}

TEST_F(EconomyTest, BalanceNumbersComeFromNumbersOnly) {
	Populate(repository, R"({"SkillMaxRank": "3", "CaptureTimer": 2.5, "FreeCurrencyLimits": {"TamingCharm": 12},
		"ConsumableCosts": [{"Consumable": "xpconsumable1", "Cost": 40}]})");
	repository.Prepare();
	// Text is not read as a number, so "3" leaves the 0 as it was, while 2.5 loses its fraction.
	EXPECT_EQ(economy.SkillMaxRank(), 0);
	EXPECT_EQ(economy.CaptureTimer(), 2);
	// The limit named in the data replaces its default and the others keep theirs. The
	// consumable's name below is matched whatever its case.
	EXPECT_EQ(economy.GetFreeCurrencyLimit(ItemType::TamingCharm), 12);
	EXPECT_EQ(economy.GetFreeCurrencyLimit(ItemType::DungeonTicket1), 3);
	EXPECT_EQ(economy.ConsumablePrice(ItemType::XpConsumable1), 40);
	// A number too large is refused outright, unlike the text above, which is passed over.
	EXPECT_THROW(Populate(repository, R"({"SkillMaxRank": 300})"), JsonException);
}
