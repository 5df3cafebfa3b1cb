#pragma once

#include "game/campaign/DifficultyData.h"
#include "game/rules/Rarity.h"

#include <memory>
#include <utility>
#include <vector>

namespace critters {

struct AreaIndex;
struct DifficultyRepository;

// Gives the multipliers of a difficulty, and draws random ranks and rarities for equipment. Throws ArgumentException
// for an unknown difficulty unless stated otherwise.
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

	// The first and the last index in the rarity table with a chance above 0. Returns (0, 0) for an unknown difficulty
	// and (-1, -1) if all chances are 0.
	std::pair<std::int32_t, std::int32_t> GetMinAndMaxRarity(std::int32_t difficulty, AreaLevelType type) const;
	// The range of rarities in levels 1 to 6, for example "1 - 3". Empty for an unknown difficulty.
	std::string GetEquipmentRarityRangeString(std::int32_t difficulty) const;

private:
	const DifficultyRepository& repository;
};

} // namespace critters
