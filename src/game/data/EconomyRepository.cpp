/*
 * Ties the balance tables to the names used in the data and derives the look-ups from them. The
 * List methods visit each stored field under its name, nested rows included. Prepare then turns
 * the rows for coins and consumables into maps keyed by stage or item, which Economy searches. It
 * has to run after the rows are read, and again whenever they change, because the maps hold
 * copies.
 */
#include "game/data/EconomyRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

namespace {

// Shared by normal levels and bosses, whose rows have the same shape. A row with difficulty 0,
// area 1, level 6 and 80 coins becomes the key {0, 1, 6} with the value 80.
void FillCoins(OrderedMap<AreaIndex, std::int32_t>& coins, const Array<CoinsPerDifficultyAreaLevel>& rows) {
	// Without clearing, a second Prepare would meet its own entries and report each stage as a
	// duplicate.
	coins.Clear();
	for (const CoinsPerDifficultyAreaLevel& row : rows) {
		const AreaIndex stage(row.difficulty, row.area, row.level);
		// Two rows for one stage are an error in the data, even if their coins agree. TryAdd
		// detects this, so neither row silently wins.
		if (!coins.TryAdd(stage, row.coins)) ThrowDuplicateKey(stage.ToText());
	}
}

} // namespace

void EconomyRepository::Prepare() {
	FillCoins(areaLevelCoinRewardsMap, coinsPerAreaAndLevel);
	FillCoins(coinsPerBossMap, coinsPerBoss);
	// Cleared for the same reason as the coin maps: Prepare must be repeatable.
	consumableCostMap.Clear();
	for (const ConsumableCost& cost : consumableCosts) {
		// The whole row is stored under its item, so one search gives both price and XP. A second
		// row for an item is reported by name.
		if (!consumableCostMap.TryAdd(cost.consumable, cost)) ThrowDuplicateKey(NameOf(cost.consumable));
	}
}

// This key spells XP in capitals, unlike XpGain and XpCurvesByRank. The names must match the data
// exactly.
void XpCurve::List(Members& m) { m("XPRequiredToLevelUpByLevel", xpRequiredToLevelUpByLevel).Balance(); }

// Both coin tables use these names, so renaming one affects normal levels and bosses alike.
void CoinsPerDifficultyAreaLevel::List(Members& m) {
	m("Difficulty", difficulty).Balance()("Area", area).Balance()("Level", level).Balance()("Coins", coins).Balance();
}

void ConsumableCost::List(Members& m) {
	m("Consumable", consumable).Balance()("Cost", cost).Balance()("XpGain", xpGain).Balance();
}

void DropRates::List(Members& m) {
	m("PercentageByRank", percentageByRank).Balance()("PercentageByRarity", percentageByRarity).Balance();
}

// Each entry pairs a name in the data with a field, and each is marked with Balance. A new field
// needs an entry here, or it keeps its default from the header. The three maps made by Prepare are
// left out on purpose: they are derived from CoinsPerAreaAndLevel, CoinsPerBoss and
// ConsumableCosts.
void EconomyRepository::List(Members& m) {
	m("SkillMaxRank", skillMaxRank).Balance()("StartingTamingCharms", startingTamingCharms).Balance();
	m("CaptureTimer", captureTimer).Balance();
	m("CritterSellPriceIncreaseByLevel", critterSellPriceIncreaseByLevel).Balance();
	m("WavesPerChestNormal", wavesPerChestNormal).Balance()("WavesPerChestFinal", wavesPerChestFinal).Balance();
	m("FarmChestEquipmentDropChance", farmChestEquipmentDropChance).Balance();
	m("FinalLevelFarmChestEquipmentDropChance", finalLevelFarmChestEquipmentDropChance).Balance();
	m("ProgressLossWhenDefeatedByWave", progressLossWhenDefeatedByWave).Balance();
	m("ProgressLossWhenDefeatedByBoss", progressLossWhenDefeatedByBoss).Balance();
	m("InitialRosterSlots", initialRosterSlots).Balance();
	m("RosterSlotsPerExpansion", rosterSlotsPerExpansion).Balance();
	m("MaxRosterExpansions", maxRosterExpansions).Balance()("StoreConsumableSlots", storeConsumableSlots).Balance();
	m("BreedCooldown", breedCooldown).Balance()("LootTimerMax", lootTimerMax).Balance();
	m("CritterBaseSellPrice", critterBaseSellPrice).Balance()("StartingCoins", startingCoins).Balance();
	m("StartingGems", startingGems).Balance()("BreedCost", breedCost).Balance();
	m("PartySlotCost1", partySlotCost1).Balance()("PartySlotCost2", partySlotCost2).Balance();
	m("MinRandomDamageMultiplier", minRandomDamageMultiplier).Balance();
	m("MaxRandomDamageMultiplier", maxRandomDamageMultiplier).Balance();
	m("AffinityMultiplier", affinityMultiplier).Balance();
	m("AffinityMultiplierReductionCap", affinityMultiplierReductionCap).Balance();
	m("BabySizeMultiplier", babySizeMultiplier).Balance()("AdultSizeMultiplier", adultSizeMultiplier).Balance();
	m("EnemySizeMultiplier", enemySizeMultiplier).Balance()("BossSizeMultiplier", bossSizeMultiplier).Balance();
	m("FailXpPercentage", failXpPercentage).Balance()("CaptureSpawnChance", captureSpawnChance).Balance();
	m("WildCritterStatMultiplier", wildCritterStatMultiplier).Balance();
	m("SkillGenRarityWeight", skillGenRarityWeight).Balance()("SkillGenRoleWeight", skillGenRoleWeight).Balance();
	m("RosterExpansionCosts", rosterExpansionCosts).Balance();
	m("CurrencyCooldownInSeconds", currencyCooldownInSeconds).Balance();
	m("FreeCurrencyLimits", freeCurrencyLimits).Balance()("SkillUnlockCostByIndex", skillUnlockCostByIndex).Balance();
	m("SkillUpgradeCostByRarity", skillUpgradeCostByRarity).Balance();
	m("CritterRankUpCostByRank", critterRankUpCostByRank).Balance();
	m("ItemSellValueByRank", itemSellValueByRank).Balance()("ItemRemoveCostByRank", itemRemoveCostByRank).Balance();
	m("ItemUpgradeValueByRank", itemUpgradeValueByRank).Balance();
	m("CritterShopRarityChance", critterShopRarityChance).Balance();
	m("CritterShopRarityPrice", critterShopRarityPrice).Balance();
	m("ItemShopRarityChance", itemShopRarityChance).Balance()("ItemShopRankChance", itemShopRankChance).Balance();
	m("ItemShopStarPrice", itemShopStarPrice).Balance()("IncreaseXpByRank", increaseXpByRank).Balance();
	m("GachaWeightsPerRarity", gachaWeightsPerRarity).Balance();
	m("ItemShopRarityPriceMultiplier", itemShopRarityPriceMultiplier).Balance();
	m("XpCurvesByRank", xpCurvesByRank).Balance()("CoinsPerAreaAndLevel", coinsPerAreaAndLevel).Balance();
	m("CoinsPerBoss", coinsPerBoss).Balance()("ConsumableCosts", consumableCosts).Balance();
	m("EvolutionConsumablesTutorialRewards", evolutionConsumablesTutorialRewards).Balance();
	m("EnrageCooldownReductionPerStack", enrageCooldownReductionPerStack).Balance();
	m("EnrageDamagePerStack", enrageDamagePerStack).Balance()("EnrageStartDuration", enrageStartDuration).Balance();
	m("EnrageSecondsToGainStack", enrageSecondsToGainStack).Balance();
}

} // namespace critters
