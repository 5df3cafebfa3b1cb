/*
 * Computes progression and reward values from coefficients that are looked up by row name in the
 * economy table. Value is the single access point to those numbers, and the other methods combine
 * them with a rank, level or stage. Nothing is cached, so a changed row takes effect at the next
 * call. The object holds only a reference, so the table must outlive it.
 */
#include "data/Formulas.h"

#include <algorithm>
#include <cmath>

#include "velmora/base/text/Numbers.h"

namespace Data {

double Formulas::Value(std::string_view row, int index) const {
	const std::vector<double> values = economy[row].Numbers("value");
	// The cast turns a negative index into a huge one, so it fails here too instead of reading
	// outside the list.
	if (static_cast<std::size_t>(index) >= values.size()) economy[row].Fail("value", "more numbers");
	return values[static_cast<std::size_t>(index)];
}

double Formulas::Growth(int rank, int level) const {
	// Level 0 counts as 1. With coefA 10, coefB 5 and coefC 1, level 9 gives 1 + 1 + 2 = 4.
	const double a = level + 1;
	return Value("coefC", rank) + std::pow(a / Value("coefA", rank), 2) + a / Value("coefB", rank);
}

// Rank 0 ends at level 9, rank 4 at 49 and rank 5 at 59.
int Formulas::HighestLevel(int rank) const { return std::min(10 * rank + 9, 59); }

std::int64_t Formulas::XpToLeave(int rank, int level) const {
	return RoundHalfToEven<std::int64_t>(Value("xpBase", rank) * std::pow(level + 1, Value("xpCurve", rank)));
}

int Formulas::EnemyLevel(int stage) const {
	// Dividing by 83 rather than 84 lets the last stage reach exactly 1 and so the full level
	// span. The decimal constant also prevents an integer division.
	const double way = std::pow(stage / (Stages - 1.0), Value("enemyLevelCurve"));
	return 1 + RoundHalfToEven(Value("enemyLevelSpan") * way);
}

int Formulas::WavesToBoss(int stage) const {
	if (stage < LevelsPerArea) return CutToWhole(Value("wavesFirstArea", stage));
	// With entries 5, 10 and 12, stage 25 has 5 + 2 = 7 waves, and stage 83 is capped from 13 to
	// 12.
	const double waves = Value("wavesLater", 0) + std::floor(stage / Value("wavesLater", 1));
	return CutToWhole(std::min(waves, Value("wavesLater", 2)));
}

std::int64_t Formulas::XpPerWave(int stage) const {
	// With entries 10 and 100, stage 42 is halfway and gives 10 * 100^0.5 = 100.
	const double way = static_cast<double>(stage) / Stages;
	return RoundHalfToEven<std::int64_t>(Value("xpPerWave", 0) * std::pow(Value("xpPerWave", 1), way));
}

std::int64_t Formulas::CoinsPerWave(int stage) const {
	const double way = static_cast<double>(stage) / Stages;
	return RoundHalfToEven<std::int64_t>(Value("coinsPerWave", 0) * std::pow(Value("coinsPerWave", 1), way));
}

std::int64_t Formulas::CoinsOfWaves(int stage, int difficulty, double waves) const {
	const double coins = static_cast<double>(CoinsPerWave(stage)) * Value("CoinsMultiplier", difficulty);
	return RoundHalfToEven<std::int64_t>(coins * waves);
}

std::int64_t Formulas::RelicValue(const Row& effect, int rank, int upgrades, bool isSmall) const {
	const std::vector<std::string> parts = effect.Parts("value");
	if (parts.size() != 5) effect.Fail("value", "a kind and four numbers");
	const double start = ParseNumber(effect, "value", parts[isSmall ? 3 : 1]);
	const double perRank = ParseNumber(effect, "value", parts[isSmall ? 4 : 2]);
	// The kind "growth" scales the start value by the growth at half the highest level, which is
	// level 4 for rank 0. Other kinds rise by a fixed amount for each rank.
	const double size = parts[0] == "growth" ? start * Growth(rank, HighestLevel(rank) / 2) : start + perRank * rank;
	// A secondary effect gains half its base size per step, so a size of 10 becomes 30 after four
	// steps.
	return RoundUp<std::int64_t>(size * (1 + (isSmall ? 0.5 : Value("relicPerLevel")) * upgrades));
}

} // namespace Data
