/*
 * Packs a party in place, treating both unset and empty ids as gaps that end up unset.
 */
#include "game/roster/PartyHelper.h"

#include <algorithm>

namespace critters {

void PartyHelper::OrganizeParty(RosterStorage::Party& party) {
	const auto emptySlots = std::ranges::remove_if(party, [](const auto& id) { return !id || id->empty(); });
	std::ranges::fill(emptySlots, std::nullopt);
}

} // namespace critters
