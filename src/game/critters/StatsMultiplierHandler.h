#pragma once

#include "base/Owned.h"
#include "game/critters/CharacterStat.h"
#include "game/critters/StatsMultiplierDictionary.h"

struct CharacterInformation;

// Computes what a critter of a species brings along by itself. Health, attack and defense grow with rank and level.
class StatsMultiplierHandler final : public Owned {
public:
	// Reads the growth table from the game's data.
	StatsMultiplierHandler();
	explicit StatsMultiplierHandler(StatsMultiplierDictionary dictionary) : dictionary(std::move(dictionary)) {}

	// Null when the table has no such rank.
	const StatsMultiplierData* GetRankMultiplier(std::int32_t rank) const;
	std::int32_t GetValueFor(
		CharacterStat stat, const CharacterInformation& information, std::uint8_t rank, std::uint8_t level) const;

private:
	// What health, attack and defense are multiplied by. A rank without a row is logged and does not grow.
	float GrowthOf(std::uint8_t rank, std::uint8_t level) const;

	StatsMultiplierDictionary dictionary;
};
