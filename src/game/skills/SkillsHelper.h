#pragma once

#include "game/critters/CharacterRange.h"
#include "game/critters/Traits.h"

class Economy;
struct CharacterInformation;
struct CharacterSkillInformation;

// Which skills a species can learn: those that are learnable, not rarer than itself, and made for its range, its role
// and one of its traits or none.
bool CanObtainSkill(const CharacterSkillInformation& skill, const CharacterInformation& species);
// The same without regard to rarity and role, and without passive skills.
bool CanObtainSkillOfRangeAndTrait(const CharacterSkillInformation& skill, CharacterRange range, Traits traits);

// How often a skill is drawn compared with others: the closer to the species' own rarity, the more often.
std::int32_t GetSkillGenerationWeight(const Economy& economy, const CharacterInformation& species,
	const CharacterSkillInformation& skill, bool ignoreRole);
