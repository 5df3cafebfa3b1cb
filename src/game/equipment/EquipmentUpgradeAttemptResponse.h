#pragma once

#include "game/requests/BaseResponse.h"

#include <memory>

class CharacterEquipmentInstance;

// How an attempt to raise a piece of equipment went.
struct EquipmentUpgradeAttemptResponse : BaseResponse<> {
	// Whether luck was with the attempt, which costs as much when it fails. Nothing to do with the answer's code.
	bool success = false;
	std::shared_ptr<CharacterEquipmentInstance> equipmentInstance;
	std::int64_t upgradeCost = 0;
};
