#pragma once

#include "game/critters/CharacterStat.h"

class ICharacterStatsProvider;
struct CharacterSkillInformation;

// The stat that a skill's strength follows.
enum class SkillEffectPart {
	Hit,					  // its damage or healing
	TemporaryStat,            // the status that it brings
	AdditionalTemporaryStat,  // and the second one
};
CharacterStat ScalingStatOf(const CharacterSkillInformation& skill, SkillEffectPart part);

// What that stat is worth, of the caster or of the target, whichever the skill counts with; 1 when nobody or no stat is
// there to ask.
float SkillAttributeUsed(const CharacterSkillInformation& skill, const ICharacterStatsProvider* caster,
	const ICharacterStatsProvider* target, SkillEffectPart part);
