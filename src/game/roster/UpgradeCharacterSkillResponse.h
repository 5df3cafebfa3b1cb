#pragma once

#include "base/collections/OrderedMap.h"
#include "game/requests/BaseResponse.h"

#include <string>

// The skills that a skill-up has raised. The value is what it has cost.
struct UpgradeCharacterSkillResponse : BaseResponse<std::int64_t> {
	std::string characterUniqueId;
	OrderedMap<std::string, std::int32_t> skillUpgrades; // ranks gained, by the saved skill's unique id
	// The same by skill slot. A critter won in this run was built twice from its reward, so its skills have other
	// unique ids in the cache than in the save.
	OrderedMap<std::int32_t, std::int32_t> skillUpgradesBySlot;
	std::uint8_t skillLevel = 0;
};
