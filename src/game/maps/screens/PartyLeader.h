#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IPartyProvider.h"

namespace critters {

// The critter that represents the party on maps. Null if the party is empty.
inline std::shared_ptr<NewCharacterHandler> PartyLeader(IPartyProvider& party) {
	for (const auto& member : party.GetParty()) {
		if (member) return member;
	}
	return nullptr;
}

} // namespace critters
