#pragma once

#include "game/requests/BaseResponse.h"
#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace critters {

// The skills that have gained ranks in training. The response's value is the price.
struct UpgradeCharacterSkillResponse : BaseResponse<std::int64_t> {
	std::string characterUniqueId;
	OrderedMap<std::string, std::int32_t> skillUpgrades; // ranks gained, by the saved skill's unique id
	// The same by skill slot. A critter obtained in this session is created from its reward twice, once in the save
	// and once in the cache, so the unique ids of its skills differ there.
	OrderedMap<std::int32_t, std::int32_t> skillUpgradesBySlot;
	std::uint8_t skillLevel = 0;
};

} // namespace critters
