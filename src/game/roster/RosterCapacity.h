#pragma once

#include "game/data/Economy.h"

namespace critters {

// The maximum number of critters in the roster, after the given number of expansions.
inline std::int32_t RosterCapacity(const Economy& economy, std::int32_t expansions) {
	return economy.InitialRosterSlots() + economy.RosterSlotsPerExpansion() * expansions;
}

} // namespace critters
