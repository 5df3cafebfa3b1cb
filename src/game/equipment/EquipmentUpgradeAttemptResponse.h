#pragma once

#include "game/requests/BaseResponse.h"

#include <memory>

namespace critters {

class CharacterEquipmentInstance;

// The result of an attempt to upgrade a piece of equipment.
struct EquipmentUpgradeAttemptResponse : BaseResponse<> {
	// Whether the random roll succeeded. A failed attempt is a valid answer too, and costs the same.
	bool success = false;
	std::shared_ptr<CharacterEquipmentInstance> equipmentInstance;
	std::int64_t upgradeCost = 0;
};

} // namespace critters
