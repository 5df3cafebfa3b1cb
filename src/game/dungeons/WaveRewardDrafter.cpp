#include "game/dungeons/WaveRewardDrafter.h"

#include "game/dungeons/DungeonConfig.h"
#include "game/rewards/Reward.h"
#include "game/rewards/RewardDraftSpecs.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/rewards/RewardsFactory.h"
#include "game/rules/RewardSource.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/random/Random.h"

namespace critters {

namespace {

constexpr std::int32_t PerMille = 1000;

EquipmentDraftSpecs EquipmentOf(const DungeonDifficultyData& difficulty, std::int32_t level, std::int32_t waveIndex) {
	const bool isBoss = waveIndex == difficulty.GetWaveCount() - 1;
	EquipmentDraftSpecs specs;
	specs.equipmentSetWeights = difficulty.levels.at(level).equipmentSetWeights;
	specs.rankWeights = difficulty.levels.at(level).equipmentRankWeights;
	specs.rarityWeights = isBoss ? difficulty.bossEquipmentRarityWeights : difficulty.minionEquipmentRarityWeights;
	return specs;
}

} // namespace

std::vector<std::shared_ptr<RewardPack>> WaveRewardDrafter::DraftRewardPacks(
	const DungeonDifficultyData& difficulty, std::int32_t level) {
	std::vector<std::shared_ptr<RewardPack>> packs;
	for (std::int32_t waveIndex = 0; waveIndex < difficulty.GetWaveCount(); ++waveIndex) {
		packs.push_back(DraftRewardPack(difficulty, level, waveIndex));
	}
	return packs;
}

std::shared_ptr<RewardPack> WaveRewardDrafter::DraftRewardPack(
	const DungeonDifficultyData& difficulty, std::int32_t level, std::int32_t waveIndex) {
	const DungeonWave wave = difficulty.GetWave(waveIndex, level);
	const EquipmentDraftSpecs equipment = EquipmentOf(difficulty, level, waveIndex);
	RewardPackBuilder pack;
	if (wave.xp > 0) pack.WithXp(wave.xp);

	OrderedMap<ItemType, std::int64_t> items{{ItemType::SoftCurrency, wave.coins}};
	for (const RewardSpec& spec : wave.rewards) {
		if (spec.rewardType == RewardType::Item && Random::Range(0, PerMille) < spec.probability)
			items[spec.itemType] += spec.amount;
		if (spec.rewardType != RewardType::Equipment || equipment.equipmentSetWeights.empty()) continue;
		if (auto relic = rewardsFactory.DraftReward(spec, &equipment, RewardSource::Dungeon, nullptr, nullptr))
			pack.AddReward(std::move(relic));
	}
	for (const ItemType type : ValuesOf<ItemType>()) {
		if (type != ItemType::Undefined && items.ValueOr(type, 0) > 0) pack.WithCurrency(type, items.At(type));
	}
	return pack.BuildPack();
}

} // namespace critters
