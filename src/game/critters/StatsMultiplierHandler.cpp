/*
 * Computes a species' base stats for a rank and level from the shipped growth table. GetValueFor
 * picks the species' number for a stat; attack, defense and health are scaled by GrowthOf, which
 * finds the rank's row through GetRankMultiplier, and the other stats are returned unchanged. The
 * table is only read after construction.
 */
#include "game/critters/StatsMultiplierHandler.h"

#include "game/critters/CharacterInformation.h"
#include "game/logging/AppLogger.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/assets/ShippedData.h"

#include <algorithm>

namespace critters {

StatsMultiplierHandler::StatsMultiplierHandler()
	: dictionary(ReadShipped<StatsMultiplierDictionary>("StatsMultiplierDictionary")) {}

// The pointer leads into this handler's own table, so it must not outlive the handler. With
// duplicate ranks the first row wins.
const StatsMultiplierData* StatsMultiplierHandler::GetRankMultiplier(std::int32_t rank) const {
	const auto row = std::ranges::find(dictionary.statsMultiplierData, rank, &StatsMultiplierData::rank);
	return row == dictionary.statsMultiplierData.end() ? nullptr : &*row;
}

float StatsMultiplierHandler::GrowthOf(std::uint8_t rank, std::uint8_t level) const {
	const StatsMultiplierData* row = GetRankMultiplier(rank);
	if (!row) {
		AppLogger::Error(Format("There is no growth for rank {0}", rank));
		return 1;
	}
	// Counting starts at 1, so level 0 already grows. With coefA 10, coefB 5 and coefC 1, level 9
	// gives 10 steps and a curve of 1, hence 1 + 1 * 1 + 10 / 5 = 4.
	const float steps = static_cast<float>(level + 1);
	const float curve = steps / row->coefA;
	return row->coefC + curve * curve + steps / row->coefB;
}

std::int32_t StatsMultiplierHandler::GetValueFor(
	CharacterStat stat, const CharacterInformation& information, std::uint8_t rank, std::uint8_t level) const {
	constexpr float HealthPerPoint = 15;
	const auto grown = [&](std::int32_t value) { return GrowthOf(rank, level) * static_cast<float>(value); };
	switch (stat) {
	case CharacterStat::Attack: return RoundUp(grown(information.attack));
	case CharacterStat::Defense: return RoundUp(grown(information.defense));
	// The factor is applied before rounding. A grown value of 12.5 gives 187.5 points to round,
	// whereas rounding first would give 13 * 15 = 195.
	case CharacterStat::HP: return RoundUp(grown(information.hp) * HealthPerPoint);
	case CharacterStat::CriticalChance: return information.criticalChance;
	case CharacterStat::CriticalDamage: return information.criticalDamage;
	case CharacterStat::Accuracy: return information.accuracy;
	case CharacterStat::Resistance: return information.resistance;
	case CharacterStat::Speed: return information.speed;
	case CharacterStat::LifeSteal: return information.lifeSteal;
	case CharacterStat::CounterAttack: return information.counterAttack;
	case CharacterStat::Heal: return information.healBonus;
	case CharacterStat::Destruction: return information.destruction;
	case CharacterStat::Berserk: return information.fury;
	default: return 0;
	}
}

} // namespace critters
