#pragma once

#include "game/data/Economy.h"

// How many critters there is room for after so many expansions.
inline std::int32_t RosterCapacity(const Economy& economy, std::int32_t expansions) {
	return economy.InitialRosterSlots() + economy.RosterSlotsPerExpansion() * expansions;
}
