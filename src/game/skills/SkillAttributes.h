#pragma once

#include "game/critters/CharacterStat.h"

namespace critters {

class ICharacterStatsProvider;
struct CharacterSkillInformation;

// The parts of a skill's effect: damage or healing, the first temporary stat, and the second one.
enum class SkillEffectPart { Hit, TemporaryStat, AdditionalTemporaryStat };

// The stat that this part scales with.
CharacterStat ScalingStatOf(const CharacterSkillInformation& skill, SkillEffectPart part);

// The value of that stat for the caster or the target, depending on the skill. Returns 1 if there is no such fighter or
// stat.
float SkillAttributeUsed(const CharacterSkillInformation& skill, const ICharacterStatsProvider* caster,
	const ICharacterStatsProvider* target, SkillEffectPart part);

} // namespace critters
