#include "game/skills/SkillAttributes.h"

#include "game/critters/ICharacterStatsProvider.h"
#include "game/skills/CharacterSkillInformation.h"

CharacterStat ScalingStatOf(const CharacterSkillInformation& skill, SkillEffectPart part) {
	switch (part) {
	case SkillEffectPart::TemporaryStat: return skill.getStatUsedToApplyTemporary;
	case SkillEffectPart::AdditionalTemporaryStat: return skill.getStatUsedToApplyAdditionalTemporary;
	default: return skill.statsMask;
	}
}

float SkillAttributeUsed(const CharacterSkillInformation& skill, const ICharacterStatsProvider* caster,
	const ICharacterStatsProvider* target, SkillEffectPart part) {
	const bool countsWithCaster = skill.getStatsFrom == StatsOrigin::None || skill.getStatsFrom == StatsOrigin::Caster;
	const ICharacterStatsProvider* provider = countsWithCaster ? caster : target;
	const CharacterStat stat = ScalingStatOf(skill, part);
	return provider && stat != CharacterStat::None ? provider->GetBattleStat(stat) : 1;
}
