#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IPartyProvider.h"

// Who stands for the party on a map; null without a party.
inline std::shared_ptr<NewCharacterHandler> PartyLeader(IPartyProvider& party) {
	for (const auto& member : party.GetParty()) {
		if (member) return member;
	}
	return nullptr;
}
