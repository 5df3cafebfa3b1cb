#pragma once

#include "game/critters/CharacterStat.h"
#include "game/critters/StatsMultiplierDictionary.h"
#include "velmora/base/Owned.h"

namespace critters {

struct CharacterInformation;

// Computes the base stats of a species. Health, attack and defense grow with rank and level.
class StatsMultiplierHandler final : public Owned {
public:
	// Loads the growth table from the game's data.
	StatsMultiplierHandler();
	explicit StatsMultiplierHandler(StatsMultiplierDictionary dictionary) : dictionary(std::move(dictionary)) {}

	// Null if the table has no such rank.
	const StatsMultiplierData* GetRankMultiplier(std::int32_t rank) const;
	std::int32_t GetValueFor(
		CharacterStat stat, const CharacterInformation& information, std::uint8_t rank, std::uint8_t level) const;

private:
	// The growth factor for health, attack and defense. For a rank that is missing in the table it logs an error and
	// returns 1.
	float GrowthOf(std::uint8_t rank, std::uint8_t level) const;

	StatsMultiplierDictionary dictionary;
};

} // namespace critters
