#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The condition for the target under which a skill changes a stat.
ENUM(CharacterConditionToApplyStat, None, TargetTwoRandomDebuffs, TargetFourRandomDebuffs);

// Returns whether the condition is met for a target with this number of debuffs.
bool PassedCondition(CharacterConditionToApplyStat condition, std::int32_t targetDebuffs);

} // namespace critters
