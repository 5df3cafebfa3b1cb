#pragma once

#include "game/critters/CharacterStat.h"

class ICharacterStatsProvider;
struct CharacterSkillInformation;

// What a skill does to its target: damage or healing, the status that comes with it, and a second one.
enum class SkillEffectPart { Hit, TemporaryStat, AdditionalTemporaryStat };

// The stat that the strength of that part follows.
CharacterStat ScalingStatOf(const CharacterSkillInformation& skill, SkillEffectPart part);

// How much the caster or the target, whichever the skill counts with, has of that stat; 1 when there is nobody or no
// stat to ask.
float SkillAttributeUsed(const CharacterSkillInformation& skill, const ICharacterStatsProvider* caster,
	const ICharacterStatsProvider* target, SkillEffectPart part);
