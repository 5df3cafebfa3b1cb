#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/EquipmentType.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/roster/IRosterReader.h"
#include "game/wallet/IWalletReader.h"

// A party member that could be stronger, and for equipment the slot in question.
struct ImprovementTarget {
	std::int32_t partyIndex = 0;
	std::shared_ptr<NewCharacterHandler> critter;
	EquipmentType slot{};
};

// What the player could do for the party right now.
struct ImprovementOpportunities {
	using Target = std::optional<ImprovementTarget>;

	bool party = false; // a free slot, and a critter to fill it
	Target evolution;
	Target levelUp;
	Target equipment;            // an empty slot for which something is stored
	Target equipmentImprovement; // a piece that was never upgraded

	static ImprovementOpportunities Find(
		IRosterReader& roster, const IWalletReader& wallet, const IEquipmentsReader& inventory);
};
