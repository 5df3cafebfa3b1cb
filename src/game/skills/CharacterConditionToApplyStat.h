#pragma once

#include "base/Enum.h"

// What a skill asks of its target before it changes a stat.
ENUM(CharacterConditionToApplyStat, None, TargetTwoRandomDebuffs, TargetFourRandomDebuffs);

// Whether a target with so many debuffs will do.
bool PassedCondition(CharacterConditionToApplyStat condition, std::int32_t targetDebuffs);
