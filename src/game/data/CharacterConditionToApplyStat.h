#pragma once

#include "base/Enum.h"

class NewCharacterHandler;

// What a skill asks of its target before it changes a stat.
ENUM(CharacterConditionToApplyStat, None, TargetTwoRandomDebuffs, TargetFourRandomDebuffs);

bool PassedCondition(CharacterConditionToApplyStat condition, const NewCharacterHandler* target);
