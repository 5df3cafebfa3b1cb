#pragma once

#include "game/critters/CharacterRange.h"
#include "game/critters/Traits.h"

namespace critters {

class Economy;
struct CharacterInformation;
struct CharacterSkillInformation;

// Whether a species can learn a skill. The skill must be learnable, not rarer than the species, and suit its range and
// role. It must share a trait with the species or have none.
bool CanObtainSkill(const CharacterSkillInformation& skill, const CharacterInformation& species);
// The same without checking rarity and role, and without passive skills.
bool CanObtainSkillOfRangeAndTrait(const CharacterSkillInformation& skill, CharacterRange range, Traits traits);

// The weight for the random choice of a skill. The closer its rarity is to that of the species, the higher the weight.
std::int32_t GetSkillGenerationWeight(const Economy& economy, const CharacterInformation& species,
	const CharacterSkillInformation& skill, bool ignoreRole);

} // namespace critters
