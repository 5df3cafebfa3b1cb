#include "game/dungeons/DungeonConfig.h"

#include "velmora/base/Exception.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

#include <algorithm>

namespace critters {

DungeonWave DungeonLevelData::Adjust(const DungeonWave& baseWave) const {
	return {
		.xp = CutToWhole<std::int64_t>(static_cast<float>(baseWave.xp) * xpMultiplier),
		.coins = CutToWhole<std::int64_t>(static_cast<float>(baseWave.coins) * coinsMultiplier),
		.enemyCountDatas = Adjust(baseWave.enemyCountDatas),
		.rewards = baseWave.rewards,
	};
}

Array<EnemyCountData> DungeonLevelData::Adjust(const Array<EnemyCountData>& baseEnemyCountDatas) const {
	Array<EnemyCountData> adjusted;
	for (const EnemyCountData& each : baseEnemyCountDatas) adjusted.push_back(Adjust(each));
	return adjusted;
}

EnemyCountData DungeonLevelData::Adjust(const EnemyCountData& baseData) const {
	EnemyCountData adjusted = baseData;
	const bool isBoss = baseData.enemyAreaData.stageType == EnemyAreaData::StageType::Boss;
	adjusted.enemyAreaData.level += isBoss ? bossLevelOffset : minionLevelOffset;
	adjusted.enemyAreaData.rank += isBoss ? bossRankOffset : minionRankOffset;
	return adjusted;
}

std::pair<std::uint8_t, std::uint8_t> DungeonLevelData::GetMinMaxRanks() const {
	std::pair<std::uint8_t, std::uint8_t> range{UINT8_MAX, 0};
	for (const RankWeight& each : equipmentRankWeights) {
		if (each.weight > 0) range = {std::min(range.first, each.rank), std::max(range.second, each.rank)};
	}
	return range.first <= range.second ? range : std::pair<std::uint8_t, std::uint8_t>{0, 0};
}

DungeonWave DungeonDifficultyData::GetWave(std::int32_t waveIndex, std::int32_t level) const {
	if (!IsLevelValid(level) || waveIndex < 0 || waveIndex >= GetWaveCount()) {
		throw ArgumentException(Format("The dungeon has no wave {0} at level {1}", waveIndex, level));
	}
	return levels[static_cast<std::size_t>(level)].Adjust(waves[static_cast<std::size_t>(waveIndex)]);
}

const DungeonWave& DungeonDifficultyData::GetRawBossWave() const {
	if (waves.empty()) throw ArgumentException("The dungeon has no waves");
	return waves.back();
}

std::vector<RewardSpec> DungeonDifficultyData::GetRewardSpecs() const {
	std::vector<RewardSpec> specs;
	for (const DungeonWave& wave : waves) specs.insert(specs.end(), wave.rewards.begin(), wave.rewards.end());
	return specs;
}

void DungeonWave::List(Members& m) {
	m("Xp", xp)("Coins", coins)("EnemyCountDatas", enemyCountDatas)("Rewards", rewards);
}

void DungeonLevelData::List(Members& m) {
	m("EntryCost", entryCost)("XpMultiplier", xpMultiplier)("CoinsMultiplier", coinsMultiplier);
	m("MinionLevelOffset", minionLevelOffset)("MinionRankOffset", minionRankOffset);
	m("BossLevelOffset", bossLevelOffset)("BossRankOffset", bossRankOffset);
	m("EquipmentRankWeights", equipmentRankWeights)("EquipmentSetWeights", equipmentSetWeights);
}

void DungeonDifficultyData::List(Members& m) {
	m("Difficulty", difficulty)("MinionEquipmentRarityWeights", minionEquipmentRarityWeights);
	m("BossEquipmentRarityWeights", bossEquipmentRarityWeights)("Levels", levels)("waves", waves);
}

void DungeonConfig::List(Members& m) {
	m("Name", name)("Id", id)("Enabled", enabled)("EntryFeeType", entryFeeType)("UnlockAreaIndex", unlockAreaIndex);
	m("ShowEquipmentReward", showEquipmentReward)("ShowXpReward", showXpReward);
	m("ShowCoinsReward", showCoinsReward)("ShowCharmsReward", showCharmsReward);
	m("CardBackgroundAddress", cardBackgroundAddress)("BossImageAddress", bossImageAddress);
	m("BossAddress", bossAddress)("ScenarioPrefabAddress", scenarioPrefabAddress);
	m("Difficulties", difficulties)("ExtraBossSkills", extraBossSkills);
}

} // namespace critters
