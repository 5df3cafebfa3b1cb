#include "game/tutorials/scripts/farming/PartyPower.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IPartyProvider.h"

namespace critters {

float PartyPower(IPartyProvider& party) {
	float power = 0;
	for (const auto& member : party.GetParty()) power += member ? member->powerScore().value() : 0;
	return power;
}

} // namespace critters
