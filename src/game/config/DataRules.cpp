#include "game/config/DataRules.h"

#include "game/config/ValueRange.h"
#include "game/critters/CharacterInformation.h"
#include "game/data/Economy.h"
#include "game/rewards/RewardPack.h"
#include "game/rules/Defines.h"
#include "game/skills/CharacterSkillInformation.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

#include <numeric>

namespace critters {

namespace {

constexpr std::size_t Ranks = 6;
constexpr std::size_t SkillRanks = 5;
constexpr std::size_t Rarities = 6; // without Undefined
constexpr std::int32_t MostEnemies = 20; // each is made one by one
// Larger ones overflow once levels, ranks and multipliers have been applied.
constexpr std::int32_t HighestStat = 10'000;
constexpr double HighestAmount = 1e9;
constexpr double LongestCooldown = 30; // seconds, of a skill that is used in turn

template<class... Values>
void Require(bool holds, std::string_view fault, const Values&... values) {
	if (!holds) throw ArgumentException(Format(fault, values...));
}

void RequireBetween(double least, double most, double number, const char* name) {
	Require(number >= least && number <= most, "{0} is {1}, not from {2} to {3}", name, number, least, most);
}

template<class E>
void RequireDefined(E value) {
	Require(value != E::Undefined, "the {0} is undefined", EnumInfoOf<E>().name());
}

// For values that stand in texts.
template<class E>
void RequireKnown(E value) {
	Require(!EnumInfoOf<E>().FindName(static_cast<std::int64_t>(value)).empty(), "there is no {0} {1}",
		EnumInfoOf<E>().name(), value);
}

template<class Number>
void RequireWhole(const Array<Number>& odds, std::size_t most, const char* name) {
	const auto sum = std::accumulate(odds.begin(), odds.end(), std::int64_t{0});
	Require(sum == 100 && odds.size() <= most, "the {0} odds of {1} add up to {2}", odds.size(), name, sum);
}

// An empty list leaves the choice to others.
template<class Weight>
void RequireChoice(const Array<Weight>& weights, const char* name) {
	Require(weights.empty() || std::ranges::any_of(weights, [](const Weight& each) { return each.weight > 0; }),
		"no {0} has a weight", name);
}

void CheckRelics(const EquipmentDraftSpecs& draw) {
	for (const RankWeight& each : draw.rankWeights) RequireBetween(0, Ranks - 1, each.rank, "the rank");
	for (const RarityWeight& each : draw.rarityWeights) RequireDefined(each.rarity);
	for (const EquipmentTypeWeight& each : draw.equipmentTypeWeights) RequireDefined(each.equipmentType);
	RequireChoice(draw.rankWeights, "rank");
	RequireChoice(draw.rarityWeights, "rarity");
	RequireChoice(draw.equipmentTypeWeights, "type");
	RequireChoice(draw.equipmentSetWeights, "set");
}

// Maps and the choice of a party show the sets. An offer may leave its set to chance.
void RequireSets(const EquipmentDraftSpecs& draw) {
	for (const EquipmentSetWeight& each : draw.equipmentSetWeights) RequireDefined(each.set);
}

// The store reads all of it as soon as the game starts. What is missing is drawn.
void CheckRelic(const Reward& relic) {
	RequireKnown(relic.GetSetEffect());
	RequireKnown(relic.GetEquipmentType());
	RequireDefined(relic.GetEquipmentType());
	RequireKnown(relic.GetRarity());
	RequireBetween(0, Ranks - 1, relic.GetRank(), "the rank");
	relic.GetLevel();
	for (const RewardMetadata& entry : relic.metadata) {
		const bool isEffect = entry.key >= RewardMetadataKey::MainEffect; // or a secondary one
		if (isEffect) RequireKnown(Parse<CharacterItemEffect>(entry.value));
	}
}

// All that can be drawn.
std::vector<ItemType> ItemsIn(const SimpleRewardDraftSpec& draw) {
	std::vector<ItemType> items;
	for (const RewardSpec& reward : draw.rewards) {
		if (reward.rewardType != RewardType::Item) continue;
		if (reward.itemType != ItemType::Undefined)
			items.push_back(reward.itemType);
		else
			std::ranges::transform(
				draw.itemTypeDraftSpecs->itemTypeWeights, std::back_inserter(items), &ItemTypeWeight::itemType);
	}
	return items;
}

// The store makes it once, with one id, so a second one would replace the first.
void RequireLimit(const StoreProductData& product, RewardType type) {
	const bool isUnique = type == RewardType::Character || type == RewardType::Equipment;
	Require(!isUnique || product.purchaseLimit == 1, "the same {0} can be bought more than once", type);
}

// Chests hold no critters.
void CheckChest(const Array<RewardSpec>& rewards) {
	for (const RewardSpec& reward : rewards) {
		Require(reward.rewardType == RewardType::Item || reward.rewardType == RewardType::Equipment,
			"a chest cannot hold {0}", reward.rewardType);
		if (reward.rewardType == RewardType::Item) RequireDefined(reward.itemType);
	}
}

} // namespace

void DataRules::CheckSkill(const std::string& id) const {
	Require(data.characterSkills.skills.Contains(id), "there is no skill {0}", id);
}

void DataRules::CheckSpecies(const std::string& id) const {
	Require(data.characterRepository.characters.Contains(id), "there is no critter {0}", id);
}

void DataRules::CheckScenery(const AssetKey& address) const {
	const auto hasIt = [&](const auto& place) { return place.value->scenarioPrefabAddress == address; };
	Require(std::ranges::any_of(data.areaRepository.areas, hasIt) ||
			std::ranges::any_of(data.dungeonsRepository.dungeonConfigMap, hasIt),
		"there is no scenery {0}", address.address);
}

void DataRules::CheckWave(const Array<EnemyCountData>& wave) const {
	std::int32_t count = 0;
	for (const EnemyCountData& each : wave) {
		const EnemyAreaData& enemy = each.enemyAreaData;
		Require(data.enemyRepository.enemies.Contains(enemy.critterId), "there is no enemy {0}", enemy.critterId);
		RequireBetween(0, MostEnemies, each.enemyCount, "enemyCount");
		Require(enemy.stageType != EnemyAreaData::StageType::Capturable, "only a battle of its own has a wild critter");
		RequireBetween(0, UINT8_MAX, enemy.level, "the enemy's level");
		RequireBetween(0, Ranks - 1, enemy.rank, "the enemy's rank");
		count += each.enemyCount;
	}
	RequireBetween(1, MostEnemies, count, "the number of enemies in a wave");
}

void DataRules::CheckReward(const Reward& reward) const {
	RequireDefined(reward.rewardType);
	RequireBetween(1, HighestAmount, static_cast<double>(reward.rewardAmount), "the amount of a reward");
	if (reward.rewardType == RewardType::Item) RequireDefined(reward.ParseAsItemType());
	if (reward.rewardType == RewardType::Equipment) CheckRelic(reward);
	if (reward.rewardType == RewardType::Character) CheckSpecies(reward.rewardId);
}

void DataRules::CheckDraw(const SimpleRewardDraftSpec& draw) const {
	if (draw.equipmentDraftSpecs) CheckRelics(*draw.equipmentDraftSpecs);
	for (const RewardSpec& reward : draw.rewards) {
		RequireDefined(reward.rewardType);
		RequireBetween(1, HighestAmount, reward.amount, "the amount of a reward");
		if (reward.rewardType == RewardType::Character)
			CheckDraw(draw.characterDraftSpecs.value_or(CharacterDraftSpecs()));
		if (reward.rewardType != RewardType::Item || reward.itemType != ItemType::Undefined) continue;
		const auto items = draw.itemTypeDraftSpecs.value_or(ItemTypeDraftSpecs()).itemTypeWeights;
		Require(!items.empty(), "there are no items to draw from");
		for (const ItemTypeWeight& each : items) RequireDefined(each.itemType);
		RequireChoice(items, "item");
	}
}

void DataRules::CheckDraw(const CharacterDraftSpecs& draw) const {
	Require(!draw.characterIdWeights.empty() || !draw.rarityWeights.empty(), "there are no critters to draw from");
	for (const IdWeight& each : draw.characterIdWeights) CheckSpecies(each.id);
	for (const RarityWeight& each : draw.rarityWeights)
		Require(HasCritterOf(each.rarity), "there is no critter of the rarity {0}", each.rarity);
	RequireChoice(draw.characterIdWeights, "critter");
	RequireChoice(draw.rarityWeights, "rarity");
}

bool DataRules::HasCritterOf(Rarity rarity, const std::string& besides) const {
	return std::ranges::any_of(data.characterRepository.characters,
		[&](const auto& species) { return species.value->rarity == rarity && species.key != besides; });
}

void DataRules::Check(const CharacterSkillInformation& skill) const {
	ValueRange(-HighestStat, HighestStat).Check(skill);
	for (const auto* values : {&skill.cooldownPerRank, &skill.baseValuePerRank, &skill.aoeValuePerRank,
			 &skill.temporaryStatValuePerRank, &skill.additionalTemporaryStatValuePerRank, &skill.bonusStatsPerRank,
			 &skill.statusProcChancePerRank, &skill.passiveProcChancePerRank})
		Require(values->size() == SkillRanks, "a list has {0} values, not one for each rank", values->size());
	if (skill.isPassive()) return;
	// Who has no other skill would fight in vain.
	RequireBetween(0.1, HighestStat, skill.range, "Range");
	RequireBetween(0, LongestCooldown, std::ranges::max(skill.cooldownPerRank), "the cooldown");
	RequireBetween(0, 5, skill.anticipationTime + skill.castOffset, "the time until it takes effect");
	Require((skill.target & (TargetType::Allies | TargetType::Enemies)) != TargetType::Undefined, "it has no target");
	const auto isSomething = [](const Array<float>& values) { return std::ranges::max(values) > 0; };
	Require(isSomething(skill.baseValuePerRank) || isSomething(skill.aoeValuePerRank) ||
			isSomething(skill.temporaryStatValuePerRank) || skill.damagePercentageOverMaxHp > 0,
		"it does nothing");
	using enum CharacterStat;
	Require(skill.statsMask <= HP || skill.statsMask == Speed, "{0} is 0 for many", skill.statsMask);
}

void DataRules::Check(const CharacterInformation& species) const {
	ValueRange(0, HighestStat).Check(species);
	RequireBetween(1, HighestStat, species.hp, "Hp");
	RequireDefined(species.rarity);
	CheckSkill(species.speciesPassiveId);
	for (const auto* pool : {&species.baseSkillPool, &species.secondSkillPool, &species.thirdSkillPool})
		for (const std::string& skill : *pool) CheckSkill(skill);
	const auto before = data.characterRepository.characters.ValueOr(species.id, nullptr);
	// Else all tricks that its friends have learned for their role would be drawn anew.
	Require(!before || species.role != CharacterRole::None, "it loses its role");
	// The store and eggs draw critters by their rarity.
	Require(!before || before->rarity == species.rarity || HasCritterOf(before->rarity, species.id),
		"no other critter has the rarity {0}", before ? before->rarity : Rarity::Undefined);
}

void DataRules::Check(const EnemyData& enemy) const {
	ValueRange(0, HighestStat).Check(enemy);
	RequireBetween(1, HighestStat, enemy.hp, "hp");
	// Else a fight could last for hours without a loser.
	Require(enemy.hp <= 100.0 * enemy.attack, "hp is {0}, and attack only {1}", enemy.hp, enemy.attack);
	for (const std::string& skill : enemy.GetPassives()) CheckSkill(skill);
	for (const std::string& skill : {enemy.starterSkill, enemy.specialAttack01, enemy.specialAttack02}) {
		if (!skill.empty()) CheckSkill(skill);
	}
}

void DataRules::Check(const AreaData& area) const {
	ValueRange(0, HighestAmount).Check(area);
	RequireBetween(0, AreaIndex::LastArea, area.index, "areaIndex");
	CheckScenery(area.scenarioPrefabAddress);
	RequireDefined(area.gearType);
	RequireBetween(0, 60, area.gearPerHourAfk, "gearPerHourAfkMode"); // each is made one by one
	Require(area.LevelCount() == AreaIndex::LastLevel + 1, "there are {0} levels", area.LevelCount());
	for (const LevelData& level : area.levels) {
		Require(!level.waves.empty(), "a level has no waves");
		for (const WaveData& wave : level.waves) {
			CheckWave(wave.enemyCountDatas);
			Require(wave.progressPerWaveBeaten > 0, "a wave does not lead on");
		}
		CheckWave(level.bossWave.enemyCountDatas);
		for (int difficulty = 0; difficulty <= AreaIndex::LastDifficulty; ++difficulty) {
			const SimpleRewardDraftSpec& chest = *level.RewardsAt(difficulty);
			CheckDraw(chest);
			CheckChest(chest.rewards);
			if (chest.equipmentDraftSpecs) RequireSets(*chest.equipmentDraftSpecs);
		}
	}
	for (const AreaData::CritterPercentage& wild : area.captureCritterPercentages) CheckSpecies(wild.critterId);
}

void DataRules::Check(const DifficultyData& difficulty) const {
	ValueRange(0, HighestStat).Check(difficulty);
	RequireBetween(0, AreaIndex::LastDifficulty, difficulty.id, "Id");
	for (const AreaLevelType type : ValuesOf<AreaLevelType>()) {
		RequireWhole(difficulty.RankDrop(type), Ranks, "ranks");
		RequireWhole(difficulty.RarityDrop(type), Rarities, "rarities");
	}
}

void DataRules::Check(const DungeonConfig& dungeon) const {
	ValueRange(-UINT8_MAX, HighestAmount).Check(dungeon);
	CheckScenery(dungeon.scenarioPrefabAddress);
	const auto hasBoss = [&](const auto& other) { return other.value->bossAddress == dungeon.bossAddress; };
	Require(std::ranges::any_of(data.dungeonsRepository.dungeonConfigMap, hasBoss), "there is no boss {0}",
		dungeon.bossAddress.address);
	RequireDefined(dungeon.entryFeeType);
	const AreaIndex& stage = dungeon.unlockAreaIndex;
	Require(data.areaRepository.areas.Contains(stage.area), "there is no area {0}", stage.area);
	RequireBetween(0, AreaIndex::LastLevel, stage.level, "the level that unlocks it");
	RequireBetween(0, AreaIndex::LastDifficulty, stage.difficulty, "the difficulty that unlocks it");
	for (const std::string& skill : dungeon.extraBossSkills) CheckSkill(skill);
	Require(!dungeon.difficulties.empty(), "there is no difficulty");
	for (const DungeonDifficultyData& difficulty : dungeon.difficulties) {
		const auto isBoss = [](const EnemyCountData& each) {
			return each.enemyAreaData.stageType == EnemyAreaData::StageType::Boss && each.enemyCount > 0;
		};
		Require(std::ranges::any_of(difficulty.GetRawBossWave().enemyCountDatas, isBoss), "the last wave has no boss");
		for (const DungeonWave& wave : difficulty.waves) CheckChest(wave.rewards);
		Require(!difficulty.levels.empty(), "there are no levels");
		for (const DungeonLevelData& level : difficulty.levels) {
			RequireBetween(0, HighestAmount, level.entryCost, "EntryCost");
			const EquipmentDraftSpecs relics{
				level.equipmentSetWeights, level.equipmentRankWeights, difficulty.bossEquipmentRarityWeights, {}};
			CheckRelics(relics);
			RequireSets(relics);
			CheckRelics({{}, {}, difficulty.minionEquipmentRarityWeights, {}});
			for (const DungeonWave& wave : difficulty.waves) CheckWave(level.Adjust(wave).enemyCountDatas);
		}
	}
}

// Chores pay items only: their list shows the first one, and nobody draws the details of critters and relics.
void DataRules::Check(const QuestData& quest) const {
	ValueRange(0, HighestAmount).Check(quest);
	RequireDefined(quest.type);
	RequireBetween(1, HighestAmount, quest.targetScore, "TargetScore");
	const auto pack = quest.rewardPack ? quest.rewardPack->Clone() : nullptr;
	Require(pack && !pack->list().empty(), "there is no reward");
	for (const auto& reward : pack->list()) {
		CheckReward(*reward);
		reward->ParseAsItemType();
	}
}

// The player must get something, for a price that can be calculated.
void DataRules::Check(const StoreProductData& product) const {
	ValueRange(-1, HighestAmount).Check(product);
	Require(!product.productId.empty(), "there is no ProductId");
	RequireDefined(product.price.priceType);
	const bool hasValue = product.price.priceType != ProductPriceType::None && !product.price.isDynamic;
	RequireBetween(hasValue ? 1 : 0, INT32_MAX, static_cast<double>(product.price.value), "the price");
	if (product.isDrafted()) {
		const auto& draws = product.rewardDraftSpecs.rewards;
		const auto isCertain = [](const RewardSpec& each) { return each.probability >= 1000; };
		Require(std::ranges::any_of(draws, isCertain), "it may be empty");
		for (const RewardSpec& draw : draws) RequireLimit(product, draw.rewardType);
		CheckDraw(product.rewardDraftSpecs);
		for (const ItemType item : ItemsIn(product.rewardDraftSpecs))
			product.GetPrice(RewardPack({std::make_shared<Reward>(item, 1)}), Economy(data.economyRepository),
				data.characterRepository);
		const bool canBeCalculated = product.price.priceType == ProductPriceType::SoftCurrency;
		return Require(canBeCalculated || !product.price.isDynamic, "only prices in coins follow the content");
	}
	const auto content = product.content ? product.content->Clone() : nullptr;
	Require(content && !content->list().empty(), "there is no content");
	for (const auto& reward : content->list()) {
		CheckReward(*reward);
		RequireLimit(product, reward->rewardType);
	}
	const std::int64_t price = product.GetPrice(*content, Economy(data.economyRepository), data.characterRepository);
	RequireBetween(0, INT32_MAX, static_cast<double>(price), "the price");
}

// The slots are counted without a gap.
void DataRules::Check(const CritterSkillSlot& slot) const {
	ValueRange(0, UINT8_MAX).Check(slot);
	RequireBetween(0, RewardSkillSlots - 1, slot.slot, "the slot");
	RequireDefined(slot.type);
	const auto isFirstAttack = [](const CritterSkillSlot& each) {
		return each.IsActiveSlot() && each.levelAvailable == 0;
	};
	const auto& slots = data.critterSkillSlotSystemRepository.skillSlots;
	Require(isFirstAttack(slot) ||
			std::ranges::any_of(
				slots, [&](const auto& other) { return other.key != slot.slot && isFirstAttack(*other.value); }),
		"new critters could not attack");
}

void DataRules::Check(const CharacterItemBalanceData& values) const {
	ValueRange(0, HighestAmount / 1000).Check(values);
	RequireBetween(0, Ranks - 1, values.rank, "the rank");
	Require(values.mainStatValues.size() > Defines::MaxEquipmentLevel, "mainStats has no value for each level");
	Require(values.subStatValues.size() > RewardSecondaryEffects, "subStats has no value for each level");
}

void DataRules::Check(const EconomyRepository& economy) const {
	ValueRange(0, 1e15).Check(economy);
	const auto require = [](const auto& table, std::size_t least, const char* name) {
		Require(table.size() >= least, "{0} has {1} entries, not {2}", name, table.size(), least);
	};
	require(economy.xpCurvesByRank, Ranks, "XpCurvesByRank");
	require(economy.skillUnlockCostByIndex, RewardSkillSlots, "SkillUnlockCostByIndex");
	require(economy.skillUpgradeCostByRarity, Rarities + 1, "SkillUpgradeCostByRarity");
	require(economy.gachaWeightsPerRarity, Rarities, "GachaWeightsPerRarity");
	require(economy.critterRankUpCostByRank, Ranks, "CritterRankUpCostByRank");
	require(economy.increaseXpByRank, Ranks, "IncreaseXpByRank");
	require(economy.itemSellValueByRank, Ranks, "ItemSellValueByRank");
	require(economy.itemRemoveCostByRank, Ranks, "ItemRemoveCostByRank");
	require(economy.itemUpgradeValueByRank, Ranks, "ItemUpgradeValueByRank");
	require(economy.itemShopStarPrice, Ranks, "ItemShopStarPrice");
	require(economy.critterShopRarityPrice, Rarities, "CritterShopRarityPrice");
	require(economy.itemShopRarityPriceMultiplier, Rarities, "ItemShopRarityPriceMultiplier");
	require(economy.rosterExpansionCosts, 1, "RosterExpansionCosts");
	RequireWhole(economy.itemShopRankChance, Ranks, "ItemShopRankChance");
	RequireWhole(economy.itemShopRarityChance, Rarities, "ItemShopRarityChance");
	RequireWhole(economy.critterShopRarityChance, Rarities, "CritterShopRarityChance");
	RequireBetween(1, UINT8_MAX, std::min(economy.wavesPerChestNormal, economy.wavesPerChestFinal), "WavesPerChest");
	RequireBetween(1, HighestStat, economy.minRandomDamageMultiplier, "MinRandomDamageMultiplier");
	RequireBetween(1, HighestStat, economy.maxRandomDamageMultiplier, "MaxRandomDamageMultiplier");
	RequireBetween(0, 0.9, economy.affinityMultiplierReductionCap, "AffinityMultiplierReductionCap");
	for (const ItemType item : economy.evolutionConsumablesTutorialRewards) RequireDefined(item);
	for (const float weight : economy.gachaWeightsPerRarity | std::views::drop(1)) // the first is for no rarity
		RequireBetween(0.001, 1000, weight, "a weight in GachaWeightsPerRarity");
}

} // namespace critters
