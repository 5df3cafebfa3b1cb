#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/EquipmentType.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/roster/IRosterReader.h"
#include "game/wallet/IWalletReader.h"

namespace critters {

class Economy;

// A party member that can be improved. For equipment it includes the slot.
struct ImprovementTarget {
	std::int32_t partyIndex = 0;
	std::shared_ptr<NewCharacterHandler> critter;
	EquipmentType slot{};
};

// Finds what the player could do to improve the party.
struct ImprovementOpportunities {
	using Target = std::optional<ImprovementTarget>;

	bool party = false; // a slot is free, and there is a critter for it
	Target evolution;
	// One upgrade that the player can afford brings at least a level, or brings it nearer if there is no other advice.
	Target levelUp;
	Target equipment; // an empty slot with a matching item in the inventory
	Target equipmentImprovement; // the lowest worn item that the player can afford to upgrade

	static ImprovementOpportunities Find(
		IRosterReader& roster, const IWalletReader& wallet, const IEquipmentsReader& inventory, const Economy& economy);
};

} // namespace critters
