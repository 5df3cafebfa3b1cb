#pragma once

#include "base/collections/OrderedMap.h"
#include "game/requests/BaseResponse.h"

#include <string>

// The value is what the upgrade has cost.
struct UpgradeCharacterSkillResponse : BaseResponse<std::int64_t> {
	std::string characterUniqueId;
	OrderedMap<std::string, std::int32_t> skillUpgrades; // ranks gained
	std::uint8_t skillLevel = 0;
};
