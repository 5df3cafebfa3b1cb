#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "data/Table.h"

namespace Data {

// The rules by which the numbers of economy.csv become those of every level, rank and stage. A stage is counted through
// the campaign: 7 for each land, 0 to 83. Ranks and levels count from 0.
class Formulas {
public:
	static constexpr int Difficulties = 4;
	static constexpr int Areas = 12;
	static constexpr int LevelsPerArea = 7;
	static constexpr int Stages = Areas * LevelsPerArea;
	static constexpr int Ranks = 6;

	explicit Formulas(const Table& economy) : economy(economy) {}

	// Entry `index` of a row of economy.csv.
	double Value(std::string_view row, int index = 0) const;

	// The factor on health, attack and defense.
	double Growth(int rank, int level) const;
	int HighestLevel(int rank) const;
	std::int64_t XpToLeave(int rank, int level) const;

	// Of the first difficulty; the others add their bonus in battle.
	int EnemyLevel(int stage) const;
	int WavesToBoss(int stage) const;
	std::int64_t XpPerWave(int stage) const;
	std::int64_t CoinsPerWave(int stage) const;
	// What so many waves of a stage pay at a difficulty.
	std::int64_t CoinsOfWaves(int stage, int difficulty, double waves) const;

	// What a relic's effect is worth after some upgrades; small effects are the secondary ones.
	std::int64_t RelicValue(const Row& effect, int rank, int upgrades, bool isSmall) const;

private:
	const Table& economy;
};

} // namespace Data
