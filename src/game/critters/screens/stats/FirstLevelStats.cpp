/*
 * Computes the three main stats of a species and the power that follows from them. All values come
 * from the same multipliers for one species and rank.
 */
#include "game/critters/screens/stats/FirstLevelStats.h"

#include "game/critters/NewPowerCalculator.h"
#include "game/critters/StatsMultiplierHandler.h"

namespace critters {

FirstLevelStats FirstLevelStats::Of(
	const CharacterInformation& species, std::uint8_t rank, const StatsMultiplierHandler& multipliers) {
	using enum CharacterStat;
	const auto valueOf = [&](CharacterStat stat) { return multipliers.GetValueFor(stat, species, rank, 0); };
	FirstLevelStats stats{.hp = valueOf(HP), .attack = valueOf(Attack), .defense = valueOf(Defense)};
	NewPowerCalculator power;
	power.WithHp(stats.hp).WithAttack(stats.attack).WithDefense(stats.defense);
	// Critical values, accuracy, resistance and speed count towards the power but are not kept in
	// the result.
	power.WithCritChance(valueOf(CriticalChance)).WithCritDamage(valueOf(CriticalDamage));
	power.WithAccuracy(valueOf(Accuracy)).WithResistance(valueOf(Resistance)).WithSpeed(valueOf(Speed));
	// The cast drops the fraction: 1234.9 becomes 1234.
	stats.power = static_cast<std::int32_t>(power.GetPower());
	return stats;
}

} // namespace critters
