#pragma once

#include "game/critters/screens/cards/CharacterGridData.h"

namespace critters {

// A critter of the roster's grid, with the data that it is sorted by.
class RosterGridData final : public CharacterGridData {
public:
	// A negative index means that the critter is not in the party.
	RosterGridData(std::shared_ptr<NewCharacterHandler> critter, std::int32_t partyIndex)
		: CharacterGridData(std::move(critter), partyIndex < 0 ? UnknownPartyIndex : partyIndex) {}

	bool isInParty() const { return isEquipped(); }
};

} // namespace critters
