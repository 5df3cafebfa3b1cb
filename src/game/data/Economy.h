#pragma once

#include "base/collections/Array.h"
#include "base/collections/OrderedMap.h"
#include "game/campaign/AreaIndex.h"
#include "game/equipment/EquipmentType.h"
#include "game/rules/Rarity.h"
#include "game/wallet/ItemType.h"

#include <memory>
#include <vector>

class ICharacterInstance;
struct EconomyRepository;

// The one place to ask for a balance number. It knows how each table is indexed and what counts where the data say
// nothing. A rank, slot or rarity outside its table throws ArgumentException, unless stated otherwise.
class Economy {
public:
	// Under this id a wild critter's stats carry their multiplier.
	static constexpr const char* WildCritterMultiplierKey = "wild_critter";

	explicit Economy(const EconomyRepository& economyRepository) : economyRepository(economyRepository) {}

	// Critters. Beyond the last level nothing suffices.
	std::int64_t XpRequiredForLevel(std::int32_t rank, std::int32_t level) const;
	std::uint8_t MaxLevelPerRank(std::int32_t rank) const;
	// Coins for feeding these critters and consumables to another one.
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

	// Roster, party and breeding. Past its end, the last expansion cost repeats.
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
	// Without a price nobody can afford it.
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
	// For a stage that the data lacks these log and give 50 and 500.
	std::int32_t GetAreaLevelCoinRewards(const AreaIndex& stage) const;
	std::int32_t GetAreaLevelBossCoinRewards(const AreaIndex& stage) const;
	AreaIndex AutoCaptureUnlock() const { return {0, 1, 6}; }

	// A new game, free currencies and the dex.
	std::int64_t StartingCoins() const;
	std::int64_t StartingTamingCharms() const;
	std::int64_t GetFreeCurrencyLimit(ItemType itemType) const;    // -1: never free
	std::uint16_t GetFreeCurrencyRate(ItemType currencyType) const; // seconds for one unit, 0: never free
	std::int32_t CritterDexReward() const { return 1; }
	std::int32_t BadgeDexReward() const { return 5; }
	std::int64_t GetDexScore(Rarity rarity) const;

private:
	const EconomyRepository& economyRepository;
	bool freeEquipmentRemovalEnabled = false;
	mutable OrderedMap<Rarity, std::int32_t> critterRarityWeights; // made when first asked for
};
