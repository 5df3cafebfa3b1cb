/*
 * Decides which stat a part of a skill's effect scales with, and from which fighter that stat is
 * read. SkillDescriptionHelper uses both functions for its texts, and SkillAttributeUsed in turn
 * gets the value from GetSkillAttributeValue there, so the fallback for a missing fighter or stat
 * lives in one place.
 */
#include "game/skills/SkillAttributes.h"

#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/SkillDescriptionHelper.h"

namespace critters {

CharacterStat ScalingStatOf(const CharacterSkillInformation& skill, SkillEffectPart part) {
	switch (part) {
	case SkillEffectPart::TemporaryStat: return skill.getStatUsedToApplyTemporary;
	case SkillEffectPart::AdditionalTemporaryStat: return skill.getStatUsedToApplyAdditionalTemporary;
	default: return skill.statsMask;
	}
}

float SkillAttributeUsed(const CharacterSkillInformation& skill, const ICharacterStatsProvider* caster,
	const ICharacterStatsProvider* target, SkillEffectPart part) {
	// A skill that names no origin counts with the caster. Any origin besides these two reads the
	// target.
	const bool countsWithCaster = skill.getStatsFrom == StatsOrigin::None || skill.getStatsFrom == StatsOrigin::Caster;
	const ICharacterStatsProvider* provider = countsWithCaster ? caster : target;
	return SkillDescriptionHelper::GetSkillAttributeValue(ScalingStatOf(skill, part), provider);
}

} // namespace critters
