/*
 * Compares a target's number of debuffs with the minimum that a skill's condition asks for; a
 * condition without a case here counts as not met.
 */
#include "game/skills/CharacterConditionToApplyStat.h"

namespace critters {

bool PassedCondition(CharacterConditionToApplyStat condition, std::int32_t targetDebuffs) {
	switch (condition) {
	case CharacterConditionToApplyStat::None: return true;
	case CharacterConditionToApplyStat::TargetTwoRandomDebuffs: return targetDebuffs >= 2;
	case CharacterConditionToApplyStat::TargetFourRandomDebuffs: return targetDebuffs >= 4;
	default: return false;
	}
}

} // namespace critters
