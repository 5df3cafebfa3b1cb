#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "data/Table.h"

namespace Data {

// The formulas that compute the values for every level, rank and stage from economy.csv. Stages are numbered from 0 to
// 83, with 7 for each area. Ranks and levels start at 0.
class Formulas {
public:
	static constexpr int Difficulties = 4;
	static constexpr int Areas = 12;
	static constexpr int LevelsPerArea = 7;
	static constexpr int Stages = Areas * LevelsPerArea;
	static constexpr int Ranks = 6;

	explicit Formulas(const Table& economy) : economy(economy) {}

	// The entry with this index in a row of economy.csv.
	double Value(std::string_view row, int index = 0) const;

	// The growth factor for health, attack and defense.
	double Growth(int rank, int level) const;
	int HighestLevel(int rank) const;
	std::int64_t XpToLeave(int rank, int level) const;

	// For the first difficulty. The other difficulties add a bonus in battle.
	int EnemyLevel(int stage) const;
	int WavesToBoss(int stage) const;
	std::int64_t XpPerWave(int stage) const;
	std::int64_t CoinsPerWave(int stage) const;
	// The coins for a number of waves at a stage and difficulty.
	std::int64_t CoinsOfWaves(int stage, int difficulty, double waves) const;

	// The value of an equipment effect after a number of upgrades. isSmall is for secondary effects.
	std::int64_t RelicValue(const Row& effect, int rank, int upgrades, bool isSmall) const;

private:
	const Table& economy;
};

} // namespace Data
