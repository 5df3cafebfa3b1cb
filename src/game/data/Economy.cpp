/*
 * Turns the balance tables of EconomyRepository into prices, odds, limits and random shop draws.
 * Most reads by rank, index or rarity go through At and AtRarity, which throw outside the table,
 * while the look-up maps have a fallback for a missing key. EconomyRepository::Prepare fills the
 * coin and consumable maps, so it has to run before those values are asked for. The repository is
 * held by reference and must outlive this object, whose own state is just the switch for free
 * equipment removal and the cached rarity weights.
 */
#include "game/data/Economy.h"

#include "game/critters/ICharacterInstance.h"
#include "game/data/EconomyRepository.h"
#include "game/logging/AppLogger.h"
#include "game/tables/PercentTable.h"
#include "game/tables/SafeValue.h"
#include "velmora/base/Exception.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

#include <algorithm>

namespace critters {

namespace {

// Tables indexed by rarity start with Undefined; those with an offset of 1 start with Common.
template<class T>
T At(const Array<T>& table, std::int64_t index) {
	// The signed check comes before the cast to size_t, which would turn -1 into a huge index. An
	// empty table throws for whatever index is given.
	if (index < 0 || index >= static_cast<std::int64_t>(table.size())) {
		throw ArgumentException(Format("The table has no entry {0}, it has {1}", index, table.size()));
	}
	return table[static_cast<std::size_t>(index)];
}

// The offset is the rarity value of the table's first entry. Common has the value 1, so it reads
// entry 1 with offset 0 and entry 0 with offset 1. Undefined with offset 1 gives -1, which At
// rejects.
template<class T>
T AtRarity(const Array<T>& table, Rarity rarity, std::int64_t offset = 0) {
	return At(table, static_cast<std::int64_t>(rarity) - offset);
}

// Unlike At, a missing stage does not stop the game: the exception is built just to be logged, and
// the caller's fallback is returned. The problem text needs a {0}, where the stage goes.
std::int32_t CoinsOf(const OrderedMap<AreaIndex, std::int32_t>& coins, const AreaIndex& stage, std::int32_t otherwise,
	std::string_view problem) {
	if (const std::int32_t* found = coins.Find(stage)) return *found;
	AppLogger::Exception(Exception(Format(problem, stage)));
	return otherwise;
}

} // namespace

std::int64_t Economy::XpRequiredForLevel(std::int32_t rank, std::int32_t level) const {
	const Array<std::int64_t>& curve = GetSafeValue(economyRepository.xpCurvesByRank, rank).xpRequiredToLevelUpByLevel;
	// The size is cast to a signed type so that a negative level is not compared as a huge
	// unsigned number. Past the end of the curve the result is INT64_MAX, so adding to it would
	// overflow.
	return level < static_cast<std::int32_t>(curve.size()) ? GetSafeValue(curve, level) : INT64_MAX;
}

std::uint8_t Economy::MaxLevelPerRank(std::int32_t rank) const {
	// Each rank adds ten levels until the cap: rank 0 gives 9, rank 1 gives 19, rank 5 gives 59,
	// and rank 6 stays at 59 instead of 69.
	return static_cast<std::uint8_t>(std::min(rank * 10 + 9, 59));
}

std::int64_t Economy::LevelUpCost(const std::vector<std::shared_ptr<ICharacterInstance>>& characters,
	const OrderedMap<ItemType, std::int64_t>& consumables) const {
	// Critters and consumables share one table, indexed by their rank. With entries of 10 for rank
	// 0 and 40 for rank 1, two critters of rank 1 and three consumables of rank 0 cost 2 * 40 + 3
	// * 10 = 110. Nothing selected costs 0. The critter pointers must not be null.
	std::int64_t cost = 0;
	for (const std::shared_ptr<ICharacterInstance>& character : characters) {
		cost += At(economyRepository.increaseXpByRank, character->rank());
	}
	for (const auto& [type, count] : consumables) cost += count * At(economyRepository.increaseXpByRank, GetRank(type));
	return cost;
}

std::uint32_t Economy::RankUpCost(std::int32_t rank) const {
	return At(economyRepository.critterRankUpCostByRank, rank);
}

std::uint32_t Economy::SkillUnlockCost(std::int32_t skillIndex) const {
	return At(economyRepository.skillUnlockCostByIndex, skillIndex);
}

std::uint32_t Economy::SkillUpCost(Rarity rarity) const {
	return AtRarity(economyRepository.skillUpgradeCostByRarity, rarity);
}

std::uint8_t Economy::SkillMaxRank() const { return economyRepository.skillMaxRank; }
std::int32_t Economy::SkillRarityWeight() const { return economyRepository.skillGenRarityWeight; }
std::int32_t Economy::SkillRoleWeight() const { return economyRepository.skillGenRoleWeight; }

std::int64_t Economy::ConsumableXpGain(ItemType consumable) const {
	const ConsumableCost* cost = economyRepository.consumableCostMap.Find(consumable);
	// A consumable without a row gives no XP, whereas ConsumablePrice makes such an item
	// unaffordable.
	return cost ? cost->xpGain : 0;
}

OrderedMap<ItemType, std::int32_t> Economy::EvolutionConsumablesTutorialRewards() const {
	OrderedMap<ItemType, std::int32_t> rewards;
	// The table names an item once per unit, so repeated entries are added up: A, A, B becomes two
	// of A and one of B.
	for (const ItemType type : economyRepository.evolutionConsumablesTutorialRewards) ++rewards[type];
	return rewards;
}

std::int32_t Economy::InitialRosterSlots() const { return economyRepository.initialRosterSlots; }
std::int32_t Economy::RosterSlotsPerExpansion() const { return economyRepository.rosterSlotsPerExpansion; }
std::int32_t Economy::MaxRosterExpansions() const { return economyRepository.maxRosterExpansions; }

std::int64_t Economy::RosterExpansionCost(std::int32_t expansionCount) const {
	const Array<std::uint16_t>& costs = economyRepository.rosterExpansionCosts;
	// With four costs, expansion counts 0 to 3 read their own entry and a count of 6 reads entry 3
	// again. An empty table gives index -1, so At throws.
	return At(costs, std::min(expansionCount, static_cast<std::int32_t>(costs.size()) - 1));
}

std::uint32_t Economy::PartySlotUnlockCost(std::int32_t unlockedSlots) const {
	return unlockedSlots == 3 ? economyRepository.partySlotCost1 : economyRepository.partySlotCost2;
}

std::int32_t Economy::CritterSellPrice(std::int32_t level) const {
	// The price is linear in the level: a base of 100 and an increase of 5 give 150 at level 10.
	return economyRepository.critterBaseSellPrice + level * economyRepository.critterSellPriceIncreaseByLevel;
}

std::uint32_t Economy::BreedCost() const { return economyRepository.breedCost; }
float Economy::BreedingCooldown() const { return economyRepository.breedCooldown; }

std::uint32_t Economy::EquipmentSellPrice(std::uint8_t rank) const {
	return At(economyRepository.itemSellValueByRank, rank);
}

std::uint32_t Economy::EquipmentRemovePrice(std::uint8_t rank) const {
	// While removal is free the table is not read, so a rank outside it returns 0 instead of
	// throwing.
	return freeEquipmentRemovalEnabled ? 0 : At(economyRepository.itemRemoveCostByRank, rank);
}

std::uint32_t Economy::EquipmentUpgradePrice(std::uint8_t rank) const {
	return At(economyRepository.itemUpgradeValueByRank, rank);
}

std::int32_t Economy::GachaChance(Rarity rarity) const {
	// Scaling by 1000 keeps three decimals of the weight in a whole number: 0.125 becomes 125.
	return CutToWhole(AtRarity(economyRepository.gachaWeightsPerRarity, rarity) * 1000.0f);
}

const OrderedMap<Rarity, std::int32_t>& Economy::GetCritterRarityWeights() const {
	// The map is filled once and then returned by reference, so the gacha weights must be final
	// before the first call. Undefined gets no entry and cannot be drawn from these weights.
	if (critterRarityWeights.empty()) {
		for (const Rarity rarity : {Rarity::Common, Rarity::Uncommon, Rarity::Rare, Rarity::Epic, Rarity::Legendary}) {
			critterRarityWeights.Set(rarity, GachaChance(rarity));
		}
	}
	return critterRarityWeights;
}

std::int32_t Economy::CritterBuyPrice(Rarity rarity) const {
	// This price table starts with Common, hence the offset of 1.
	return static_cast<std::int32_t>(AtRarity(economyRepository.critterShopRarityPrice, rarity, 1));
}

Array<std::uint32_t> Economy::CritterShopOddsByRarity() const { return economyRepository.critterShopRarityChance; }
Array<std::uint32_t> Economy::ShopItemRarityOdds() const { return economyRepository.itemShopRarityChance; }
Array<std::uint32_t> Economy::ShopItemRankOdds() const { return economyRepository.itemShopRankChance; }

// The comparison includes 0, so the first rarity has one percent more than its odds, and the last one less.
Rarity Economy::GenerateShopItemRarity() const {
	// The odds are subtracted in turn until the roll is used up. With odds of 60, 30 and 10, a
	// roll of 75 falls to 15 and then to -15, which picks the second rarity. A roll of 60 falls to
	// exactly 0 and still picks the first.
	std::int32_t roll = Random::Range(0, 100);
	std::uint8_t rarity = 0;
	for (const std::uint32_t odds : economyRepository.itemShopRarityChance) {
		// Counting up before the test makes the first entry Common, value 1, so the result is not
		// Undefined.
		++rarity;
		roll -= static_cast<std::int32_t>(odds);
		if (roll <= 0) return static_cast<Rarity>(rarity);
	}
	// Reached when the odds add up to less than the roll, or when the table is empty.
	return Rarity::Common;
}

std::uint8_t Economy::GenerateShopItemRank() const {
	// A negative index becomes rank 0 here. Without the max, the cast would turn -1 into rank 255.
	return static_cast<std::uint8_t>(std::max(DrawIndex(economyRepository.itemShopRankChance), 0));
}

EquipmentType Economy::GenerateShopRandomEquipmentType() const {
	// The draw starts at 1 to leave out the type with the value 0. The number drawn is cast
	// straight to the enum, so its values have to be consecutive.
	return static_cast<EquipmentType>(
		Random::Range(1, static_cast<std::int32_t>(EnumInfoOf<EquipmentType>().values().size())));
}

std::int64_t Economy::ShopEquipmentPrice(Rarity rarity, std::int32_t rank) const {
	// The two tables start differently: star prices at rank 0, multipliers at Common. A star price
	// of 100 and a multiplier of 1.5 give 150. Float holds whole star prices exactly up to
	// 16,777,216.
	const auto starPrice = static_cast<float>(At(economyRepository.itemShopStarPrice, rank));
	return RoundUp<std::int64_t>(starPrice * AtRarity(economyRepository.itemShopRarityPriceMultiplier, rarity, 1));
}

std::int32_t Economy::ConsumableSlotsInStore() const { return economyRepository.storeConsumableSlots; }

std::int32_t Economy::ConsumablePrice(ItemType consumable) const {
	const ConsumableCost* cost = economyRepository.consumableCostMap.Find(consumable);
	return cost ? static_cast<std::int32_t>(cost->cost) : INT32_MAX;
}

float Economy::MinRandomDamageMultiplier() const { return economyRepository.minRandomDamageMultiplier; }
float Economy::MaxRandomDamageMultiplier() const { return economyRepository.maxRandomDamageMultiplier; }
float Economy::AffinityMultiplier() const { return economyRepository.affinityMultiplier; }
float Economy::AffinityMultiplierReductionCap() const { return economyRepository.affinityMultiplierReductionCap; }
float Economy::WildCritterStatMultiplier() const { return economyRepository.wildCritterStatMultiplier; }
float Economy::GetEnrageCooldownReductionPerStack() const { return economyRepository.enrageCooldownReductionPerStack; }
float Economy::GetEnrageDamagePerStack() const { return economyRepository.enrageDamagePerStack; }
float Economy::GetEnrageStartDuration() const { return economyRepository.enrageStartDuration; }
float Economy::GetEnrageSecondsToGainStack() const { return economyRepository.enrageSecondsToGainStack; }
float Economy::FailXpPercentage() const { return economyRepository.failXpPercentage; }
std::uint8_t Economy::ProgressPerWaveDefeat() const { return economyRepository.progressLossWhenDefeatedByWave; }
std::uint8_t Economy::ProgressPerBossDefeat() const { return economyRepository.progressLossWhenDefeatedByBoss; }
std::int32_t Economy::CaptureTimer() const { return economyRepository.captureTimer; }
float Economy::CaptureSpawnChance() const { return economyRepository.captureSpawnChance; }
std::int32_t Economy::LootTimerMax() const { return economyRepository.lootTimerMax; }
float Economy::SizeMultiplierBaby() const { return economyRepository.babySizeMultiplier; }
float Economy::SizeMultiplierAdult() const { return economyRepository.adultSizeMultiplier; }
float Economy::SizeMultiplierEnemy() const { return economyRepository.enemySizeMultiplier; }
float Economy::SizeMultiplierBoss() const { return economyRepository.bossSizeMultiplier; }

std::int32_t Economy::GetFarmWavesForChest(std::int32_t level) const {
	// The result is one less than the table's value, so an entry of 5 returns 4. Levels from
	// LastLevel on use the final entry.
	return (level >= AreaIndex::LastLevel ? economyRepository.wavesPerChestFinal
										  : economyRepository.wavesPerChestNormal) -
		1;
}

std::int32_t Economy::GetFarmChestEquipmentDropChance(const AreaIndex& stage) const {
	return stage.level >= AreaIndex::LastLevel ? economyRepository.finalLevelFarmChestEquipmentDropChance
											   : economyRepository.farmChestEquipmentDropChance;
}

std::int32_t Economy::GetAreaLevelCoinRewards(const AreaIndex& stage) const {
	return CoinsOf(economyRepository.areaLevelCoinRewardsMap, stage, 50, "Failed to fetch coin rewards for {0}");
}

std::int32_t Economy::GetAreaLevelBossCoinRewards(const AreaIndex& stage) const {
	return CoinsOf(economyRepository.coinsPerBossMap, stage, 500, "Failed to fetch coin rewards for boss at {0}");
}

std::int64_t Economy::StartingCoins() const { return economyRepository.startingCoins; }
std::int64_t Economy::StartingTamingCharms() const { return economyRepository.startingTamingCharms; }

std::int64_t Economy::GetFreeCurrencyLimit(ItemType itemType) const {
	return economyRepository.freeCurrencyLimits.ValueOr(itemType, -1);
}

std::uint16_t Economy::GetFreeCurrencyRate(ItemType currencyType) const {
	return economyRepository.currencyCooldownInSeconds.ValueOr(currencyType, 0);
}

std::int64_t Economy::GetDexScore(Rarity rarity) const {
	switch (rarity) {
	case Rarity::Common: return 5;
	case Rarity::Uncommon: return 10;
	case Rarity::Rare: return 20;
	case Rarity::Epic: return 50;
	case Rarity::Legendary: return 100;
	// Undefined and unknown rarities add nothing to the score.
	default: return 0;
	}
}

} // namespace critters
