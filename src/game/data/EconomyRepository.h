/*
 * Defines the rows and tables that hold the game's balance values. Scalars and arrays come from
 * the data through List, and Prepare derives three maps from the row tables for quick look-up.
 * Most arrays are indexed directly by rank, rarity or count, so the order of their entries carries
 * meaning. Economy adds the index offsets and the fallbacks.
 */
#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/Array.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// The curve for one rank. Its entries are indexed by level, and its length decides from which
// level on Economy reports INT64_MAX.
struct XpCurve {
	Array<std::int64_t> xpRequiredToLevelUpByLevel;

	void List(Members& m);
};

// One row for a stage. Difficulty, area and level together form the key and must be unique within
// a table.
struct CoinsPerDifficultyAreaLevel {
	std::int32_t difficulty = 0;
	std::int32_t area = 0;
	std::int32_t level = 0;
	std::int32_t coins = 0;

	void List(Members& m);
};

// The price and the XP of one item, which may have a single row in consumableCosts.
struct ConsumableCost {
	ItemType consumable{};
	std::int64_t cost = 0;
	std::int64_t xpGain = 0;

	void List(Members& m);
};

// Probabilities in percent.
struct DropRates {
	Array<std::int32_t> percentageByRank;
	Array<std::int32_t> percentageByRarity;

	void List(Members& m);
};

// The balance tables of the game. Use Economy to read them.
struct EconomyRepository {
	std::uint8_t skillMaxRank = 0;
	std::uint8_t startingTamingCharms = 0;
	std::uint8_t captureTimer = 0;
	std::uint8_t critterSellPriceIncreaseByLevel = 0;
	std::uint8_t wavesPerChestNormal = 0;
	std::uint8_t wavesPerChestFinal = 0;
	std::uint8_t farmChestEquipmentDropChance = 0;
	std::uint8_t finalLevelFarmChestEquipmentDropChance = 0;
	std::uint8_t progressLossWhenDefeatedByWave = 0;
	std::uint8_t progressLossWhenDefeatedByBoss = 0;
	std::uint8_t initialRosterSlots = 0;
	std::uint8_t rosterSlotsPerExpansion = 0;
	std::uint8_t maxRosterExpansions = 0;
	std::uint8_t storeConsumableSlots = 0;
	std::uint16_t breedCooldown = 0; // seconds
	std::uint16_t lootTimerMax = 0;
	std::uint16_t critterBaseSellPrice = 0;
	std::uint32_t startingCoins = 0;
	std::uint32_t startingGems = 0;
	std::uint32_t breedCost = 0;
	std::uint32_t partySlotCost1 = 0;
	std::uint32_t partySlotCost2 = 0;
	float minRandomDamageMultiplier = 0;
	float maxRandomDamageMultiplier = 0;
	float affinityMultiplier = 0;
	float affinityMultiplierReductionCap = 0;
	float babySizeMultiplier = 0;
	float adultSizeMultiplier = 0;
	float enemySizeMultiplier = 0;
	float bossSizeMultiplier = 0;
	float failXpPercentage = 0;
	float captureSpawnChance = 0;
	float wildCritterStatMultiplier = 0;
	std::uint16_t skillGenRarityWeight = 0;
	std::uint16_t skillGenRoleWeight = 0;
	// Indexed by the number of expansions already bought. The last entry serves for all later
	// ones, so at least one is needed.
	Array<std::uint16_t> rosterExpansionCosts;
	// Seconds per refilled unit: at 1440 each, ten taming charms take 14,400 seconds, or four
	// hours.
	OrderedMap<ItemType, std::uint16_t> currencyCooldownInSeconds{{ItemType::DungeonTicket1, 3600},
		{ItemType::DungeonTicket2, 3600}, {ItemType::DungeonTicket3, 3600}, {ItemType::TamingCharm, 1440}};
	// An item missing here has the limit -1 in Economy, which differs from a limit of 0.
	OrderedMap<ItemType, std::int64_t> freeCurrencyLimits{{ItemType::DungeonTicket1, 3}, {ItemType::DungeonTicket2, 3},
		{ItemType::DungeonTicket3, 3}, {ItemType::TamingCharm, 10}};
	Array<std::uint32_t> skillUnlockCostByIndex;
	Array<std::uint32_t> skillUpgradeCostByRarity;
	Array<std::uint32_t> critterRankUpCostByRank;
	Array<std::uint32_t> itemSellValueByRank;
	Array<std::uint32_t> itemRemoveCostByRank;
	Array<std::uint32_t> itemUpgradeValueByRank;
	Array<std::uint32_t> critterShopRarityChance;
	// Starts with Common, whereas skillUpgradeCostByRarity and gachaWeightsPerRarity start with an
	// entry for Undefined.
	Array<std::uint32_t> critterShopRarityPrice;
	// Percentages by rarity, starting with Common.
	Array<std::uint32_t> itemShopRarityChance;
	Array<std::uint32_t> itemShopRankChance;
	Array<std::uint32_t> itemShopStarPrice;
	// Coins charged for each critter or consumable of a rank that is used to level up.
	Array<std::int64_t> increaseXpByRank;
	Array<float> gachaWeightsPerRarity;
	// Starts with Common, like critterShopRarityPrice.
	Array<float> itemShopRarityPriceMultiplier;
	// The outer index is the rank, the inner one the level.
	Array<XpCurve> xpCurvesByRank;
	Array<CoinsPerDifficultyAreaLevel> coinsPerAreaAndLevel;
	Array<CoinsPerDifficultyAreaLevel> coinsPerBoss;
	Array<ConsumableCost> consumableCosts;
	Array<ItemType> evolutionConsumablesTutorialRewards;
	float enrageCooldownReductionPerStack = 0;
	float enrageDamagePerStack = 0;
	float enrageStartDuration = 0;
	float enrageSecondsToGainStack = 0;

	// Created by Prepare from the tables above.
	OrderedMap<AreaIndex, std::int32_t> areaLevelCoinRewardsMap;
	OrderedMap<AreaIndex, std::int32_t> coinsPerBossMap;
	OrderedMap<ItemType, ConsumableCost> consumableCostMap;

	// Rebuilds the maps from scratch, so it can be called repeatedly.
	void Prepare();
	void List(Members& m);
};

} // namespace critters
