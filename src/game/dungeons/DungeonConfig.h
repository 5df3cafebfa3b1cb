#pragma once

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"

#include <algorithm>
#include <utility>

namespace critters {

// A wave of a dungeon: its enemies and the rewards for defeating them.
struct DungeonWave {
	std::int64_t xp = 0;
	std::int64_t coins = 0;
	Array<EnemyCountData> enemyCountDatas;
	Array<RewardSpec> rewards;

	void List(Members& m);
};

// A level of a dungeon's difficulty. It has no waves of its own, but scales those of the difficulty.
struct DungeonLevelData {
	std::int32_t entryCost = 0;
	float xpMultiplier = 0;
	float coinsMultiplier = 0;
	std::int32_t minionLevelOffset = 0;
	std::int32_t minionRankOffset = 0;
	std::int32_t bossLevelOffset = 0;
	std::int32_t bossRankOffset = 0;
	Array<RankWeight> equipmentRankWeights;
	Array<EquipmentSetWeight> equipmentSetWeights;

	DungeonWave Adjust(const DungeonWave& baseWave) const;
	Array<EnemyCountData> Adjust(const Array<EnemyCountData>& baseEnemyCountDatas) const;
	EnemyCountData Adjust(const EnemyCountData& baseData) const;
	// The lowest and highest rank of the equipment that drops; (0, 0) when none does.
	std::pair<std::uint8_t, std::uint8_t> GetMinMaxRanks() const;

	void List(Members& m);
};

// The waves of one difficulty, and the levels that scale them.
struct DungeonDifficultyData {
	std::int32_t difficulty = 0;
	Array<RarityWeight> minionEquipmentRarityWeights;
	Array<RarityWeight> bossEquipmentRarityWeights;
	Array<DungeonLevelData> levels;
	Array<DungeonWave> waves; // the last one is the boss

	std::int32_t GetWaveCount() const { return static_cast<std::int32_t>(waves.size()); }
	// Returns the wave scaled for a level. Throws ArgumentException when the level or wave does not exist.
	DungeonWave GetWave(std::int32_t waveIndex, std::int32_t level) const;
	DungeonWave GetBossWave(std::int32_t level) const { return GetWave(GetWaveCount() - 1, level); }
	// The waves before scaling.
	const Array<DungeonWave>& GetRawWaves() const { return waves; }
	const DungeonWave& GetRawBossWave() const;
	std::vector<RewardSpec> GetRewardSpecs() const;
	bool IsLevelValid(std::int32_t level) const {
		return level >= 0 && level < static_cast<std::int32_t>(levels.size());
	}
	// The level itself, or the last one if the player has won more levels than there are by now.
	std::int32_t NearestLevel(std::int32_t level) const {
		return std::min(level, static_cast<std::int32_t>(levels.size()) - 1);
	}

	void List(Members& m);
};

// A dungeon: a side mode that is entered with tickets.
struct DungeonConfig {
	std::string name;
	std::string id;
	bool enabled = false;
	ItemType entryFeeType{};
	AreaIndex unlockAreaIndex;
	// The reward types that the dungeon's card shows.
	bool showEquipmentReward = false;
	bool showXpReward = false;
	bool showCoinsReward = false;
	bool showCharmsReward = false;
	AtlasSprite cardBackgroundAddress;
	AtlasSprite bossImageAddress;
	AssetKey bossAddress;
	AssetKey scenarioPrefabAddress;
	Array<DungeonDifficultyData> difficulties;
	Array<std::string> extraBossSkills;

	void List(Members& m);
};

} // namespace critters
