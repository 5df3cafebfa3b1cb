#pragma once

#include <cstdint>

namespace critters {

class StatsMultiplierHandler;
struct CharacterInformation;

// The main stats of a species at the first level of a rank, without skills and equipment.
struct FirstLevelStats {
	std::int32_t power = 0;
	std::int32_t hp = 0;
	std::int32_t attack = 0;
	std::int32_t defense = 0;

	static FirstLevelStats Of(
		const CharacterInformation& species, std::uint8_t rank, const StatsMultiplierHandler& multipliers);
};

} // namespace critters
