#pragma once

#include "game/rewards/RewardDraftSpecs.h"
#include "velmora/base/collections/Array.h"
#include "velmora/engine/assets/AssetKey.h"

namespace critters {

class DifficultyManager;
struct AreaIndex;

// The data of one area in the campaign. All difficulties use the same data; DifficultyManager scales it.

struct EnemyAreaData {
	NESTED_ENUM(StageType, Enemy, Boss, Capturable);

	std::string critterId;
	std::string nameOverrideKey;
	std::int32_t level = 0;
	std::int32_t rank = 0;
	StageType stageType{};

	void List(Members& m);
};

struct EnemyCountData {
	EnemyAreaData enemyAreaData;
	std::int32_t enemyCount = 0;

	void List(Members& m);
};

struct WaveData {
	std::int32_t index = 0;
	Array<EnemyCountData> enemyCountDatas;
	std::int32_t xpPerWave = 0;
	std::int32_t progressPerWaveBeaten = 0;
	std::int32_t coinsPerWave = 0;
	std::string customEnemyName;

	void List(Members& m);
};

struct MiniMapCoordinate {
	float xPosition = 0;
	float yPosition = 0;

	void List(Members& m);
};

struct LevelData {
	std::vector<WaveData> waves;
	WaveData bossWave;
	MiniMapCoordinate coordinate;
	SimpleRewardDraftSpec difficulty0Rewards;
	SimpleRewardDraftSpec difficulty1Rewards;
	SimpleRewardDraftSpec difficulty2Rewards;
	SimpleRewardDraftSpec difficulty3Rewards;

	// The content of the boss chest at a difficulty. Null for a difficulty that does not exist.
	const SimpleRewardDraftSpec* RewardsAt(std::int32_t difficulty) const;

	void List(Members& m);
};

struct AreaData {
	struct CritterPercentage {
		std::string critterId;
		float percentage = 0;

		void List(Members& m);
	};

	std::int32_t index = 0;
	std::string areaName;
	bool available = true;
	AssetKey scenarioPrefabAddress;
	Color tint;
	AtlasSprite islandMenuSpriteAddress;
	AssetKey miniMapSprite;
	AssetKey dexBackgroundSpriteAdress;
	// Offline rewards for each hour.
	float xpPerHourAfk = 0;
	float coinsPerHourAfk = 0;
	float ballPerHourAfk = 0;
	float gearPerHourAfk = 4;
	EquipmentSet::SetEffect gearType{};
	Array<LevelData> levels;
	MiniMapCoordinate portalEntrance;
	MiniMapCoordinate portalExit;
	Array<CritterPercentage> captureCritterPercentages;

	std::int32_t LevelCount() const { return static_cast<std::int32_t>(levels.size()); }
	// Without duplicates, in the order of their first appearance.
	std::vector<std::string> GetAllCapturableCrittersId() const;
	// Scaled by the stage's difficulty if a manager is given.
	std::int32_t XpPerWave(
		const WaveData& waveData, const DifficultyManager* difficultyManager, const AreaIndex& stage) const;

	void List(Members& m);
};

} // namespace critters
