#pragma once

#include "game/critters/screens/cards/CharacterGridData.h"

// One critter of the roster's grid, as the sorter reads it.
class RosterGridData final : public CharacterGridData {
public:
	// A negative index stands for a critter outside the party.
	RosterGridData(std::shared_ptr<NewCharacterHandler> critter, std::int32_t partyIndex)
		: CharacterGridData(std::move(critter), partyIndex < 0 ? UnknownPartyIndex : partyIndex) {}

	bool isInParty() const { return isEquipped(); }
};
