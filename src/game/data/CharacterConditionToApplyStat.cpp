/*
 * Decides whether a target carries enough debuffs for a stat change. None passes without touching
 * the target, and an unlisted value fails.
 */
#include "game/data/CharacterConditionToApplyStat.h"

#include "game/critters/NewCharacterHandler.h"

bool PassedCondition(CharacterConditionToApplyStat condition, const NewCharacterHandler* target) {
	switch (condition) {
	case CharacterConditionToApplyStat::None: return true;
	case CharacterConditionToApplyStat::TargetTwoRandomDebuffs: return target->GetDebuffCount() >= 2;
	case CharacterConditionToApplyStat::TargetFourRandomDebuffs: return target->GetDebuffCount() >= 4;
	default: return false;
	}
}
