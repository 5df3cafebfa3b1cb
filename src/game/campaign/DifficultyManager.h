#pragma once

#include "game/campaign/DifficultyData.h"
#include "game/rules/Rarity.h"

#include <memory>
#include <utility>
#include <vector>

struct AreaIndex;
struct DifficultyRepository;

// Answers what a stage's difficulty scales, and draws rank and rarity of the equipment found there. Asking about a
// difficulty that the data lacks throws ArgumentException, unless stated otherwise.
class DifficultyManager {
public:
	explicit DifficultyManager(DifficultyRepository& repository);

	const DifficultyData& GetDifficulty(std::int32_t id) const;
	const std::vector<std::shared_ptr<DifficultyData>>& GetDifficulties() const;
	bool IsLastDifficulty(std::int32_t difficulty) const;

	float GetXpMultiplier(const AreaIndex& stage) const;
	float GetCoinsMultiplier(const AreaIndex& stage) const;
	std::int32_t GetEnemyBonusLevel(const AreaIndex& stage) const;
	std::int32_t GetEnemyBonusLevel(std::int32_t difficulty) const;
	std::uint8_t GetEnemyBonusRank(const AreaIndex& stage) const;
	std::uint8_t GetEnemyBonusRank(std::int32_t difficulty) const;

	Rarity GetEquipmentRarity(const AreaIndex& stage) const;
	std::uint8_t GetEquipmentRank(const AreaIndex& stage) const;

	// The first and last place of the rarity table that can be drawn: (0, 0) without the difficulty, (-1, -1) when
	// nothing can be drawn.
	std::pair<std::int32_t, std::int32_t> GetMinAndMaxRarity(std::int32_t difficulty, AreaLevelType type) const;
	// Lowest and highest rarity of levels 1 to 6, like "1 - 3"; empty without the difficulty.
	std::string GetEquipmentRarityRangeString(std::int32_t difficulty) const;

private:
	const DifficultyRepository& repository;
};
