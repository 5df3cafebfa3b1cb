#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/equipment/EquipmentType.h"
#include "game/rules/Rarity.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/Array.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>
#include <vector>

namespace critters {

class ICharacterInstance;
struct EconomyRepository;

// Access to all balance values. It knows how each table is indexed, and provides defaults for missing values. Throws
// ArgumentException for an index outside a table, unless stated otherwise.
class Economy {
public:
	// The id of the modifier for a wild critter's stats.
	static constexpr const char* WildCritterMultiplierKey = "wild_critter";

	explicit Economy(const EconomyRepository& economyRepository) : economyRepository(economyRepository) {}

	// Critters. XpRequiredForLevel returns the largest integer above the last level.
	std::int64_t XpRequiredForLevel(std::int32_t rank, std::int32_t level) const;
	std::uint8_t MaxLevelPerRank(std::int32_t rank) const;
	// The price in coins to level up a critter with these critters and consumables.
	std::int64_t LevelUpCost(const std::vector<std::shared_ptr<ICharacterInstance>>& characters,
		const OrderedMap<ItemType, std::int64_t>& consumables) const;
	std::uint32_t RankUpCost(std::int32_t rank) const;
	std::uint32_t SkillUnlockCost(std::int32_t skillIndex) const;
	std::uint32_t SkillUpCost(Rarity rarity) const;
	std::uint8_t SkillMaxRank() const;
	std::int32_t SkillRarityWeight() const;
	std::int32_t SkillRoleWeight() const;
	std::int64_t ConsumableXpGain(ItemType consumable) const;
	OrderedMap<ItemType, std::int32_t> EvolutionConsumablesTutorialRewards() const;

	// Roster, party and breeding. If there are more expansions than costs, the last cost applies.
	std::int32_t InitialRosterSlots() const;
	std::int32_t RosterSlotsPerExpansion() const;
	std::int32_t MaxRosterExpansions() const;
	std::int64_t RosterExpansionCost(std::int32_t expansionCount) const;
	std::uint32_t PartySlotUnlockCost(std::int32_t unlockedSlots) const;
	std::int32_t CritterSellPrice(std::int32_t level) const;
	std::uint32_t BreedCost() const;
	float BreedingCooldown() const; // seconds

	// Equipment.
	std::uint32_t EquipmentSellPrice(std::uint8_t rank) const;
	std::uint32_t EquipmentRemovePrice(std::uint8_t rank) const;
	std::uint32_t EquipmentUpgradePrice(std::uint8_t rank) const;
	void EnableFreeEquipmentRemoval(bool enabled) { freeEquipmentRemovalEnabled = enabled; }

	// Store.
	std::int32_t GachaChance(Rarity rarity) const;
	const OrderedMap<Rarity, std::int32_t>& GetCritterRarityWeights() const;
	std::int32_t CritterBuyPrice(Rarity rarity) const;
	Array<std::uint32_t> CritterShopOddsByRarity() const;
	Array<std::uint32_t> ShopItemRarityOdds() const;
	Array<std::uint32_t> ShopItemRankOdds() const;
	Rarity GenerateShopItemRarity() const;
	std::uint8_t GenerateShopItemRank() const;
	EquipmentType GenerateShopRandomEquipmentType() const;
	std::int64_t ShopEquipmentPrice(Rarity rarity, std::int32_t rank) const;
	std::int32_t ConsumableSlotsInStore() const;
	// Returns a price that nobody can pay if none is defined.
	std::int32_t ConsumablePrice(ItemType consumable) const;

	// Battles, captures and farming.
	float MinRandomDamageMultiplier() const;
	float MaxRandomDamageMultiplier() const;
	float AffinityMultiplier() const;
	float AffinityMultiplierReductionCap() const;
	float WildCritterStatMultiplier() const;
	float GetSkillMinCooldown() const { return 1; }
	float GetSkillGlobalCooldown() const { return 0.5f; }
	float GetEnrageCooldownReductionPerStack() const;
	float GetEnrageDamagePerStack() const;
	float GetEnrageStartDuration() const;
	float GetEnrageSecondsToGainStack() const;
	float FailXpPercentage() const;
	std::uint8_t ProgressPerWaveDefeat() const;
	std::uint8_t ProgressPerBossDefeat() const;
	std::int32_t CaptureTimer() const; // seconds
	float CaptureSpawnChance() const;
	std::int32_t LootTimerMax() const;
	float SizeMultiplierBaby() const;
	float SizeMultiplierAdult() const;
	float SizeMultiplierEnemy() const;
	float SizeMultiplierBoss() const;
	float OffBattleHpHealPercentage() const { return 0.2f; }
	std::int32_t GetFarmWavesForChest(std::int32_t level) const;
	std::int32_t GetFarmChestEquipmentDropChance(const AreaIndex& stage) const;
	// Log an error and return 50 and 500 for an unknown stage.
	std::int32_t GetAreaLevelCoinRewards(const AreaIndex& stage) const;
	std::int32_t GetAreaLevelBossCoinRewards(const AreaIndex& stage) const;
	AreaIndex AutoCaptureUnlock() const { return {0, 1, 6}; }

	// A new game, free currencies and the dex.
	std::int64_t StartingCoins() const;
	std::int64_t StartingTamingCharms() const;
	std::int64_t GetFreeCurrencyLimit(ItemType itemType) const;    // -1: does not refill
	std::uint16_t GetFreeCurrencyRate(ItemType currencyType) const; // seconds for one unit; 0: does not refill
	std::int32_t CritterDexReward() const { return 1; }
	std::int32_t BadgeDexReward() const { return 5; }
	std::int64_t GetDexScore(Rarity rarity) const;

private:
	const EconomyRepository& economyRepository;
	bool freeEquipmentRemovalEnabled = false;
	mutable OrderedMap<Rarity, std::int32_t> critterRarityWeights; // created on first use
};

} // namespace critters
