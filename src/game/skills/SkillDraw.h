#pragma once

#include "base/collections/OrderedSet.h"
#include "game/critters/CharacterInstance.h"

class Economy;
struct CharacterInformation;
struct CharacterSkillRepository;

// Draws the skills of critters from the pools that their slots and species name. A draw without a candidate gives
// "tackle".
class SkillDraw {
public:
	using ExcludedSkills = OrderedSet<std::string>;

	SkillDraw(const Economy& economy, const CharacterSkillRepository& skillRepository)
		: economy(economy), skillRepository(skillRepository) {}

	// Without a pool, or from an empty one, any skill that the species can learn and does not have yet.
	std::string DrawCharacterSkill(const CharacterInformation& species, const CharacterInstance::Skills& present,
		SkillPool pool, const ExcludedSkills& excluded) const;

	// Random is never empty; it has no list of its own.
	bool IsPoolEmpty(const CharacterInformation& species, SkillPool pool) const;
	bool IsSkillInPool(const CharacterInformation& species, const std::string& skillId, SkillPool pool) const;

private:
	std::vector<std::string> PoolOf(const CharacterInformation& species, SkillPool pool) const;
	std::string DrawAnySkill(const CharacterInformation& species, const CharacterInstance::Skills& present,
		const ExcludedSkills& excluded) const;

	const Economy& economy;
	const CharacterSkillRepository& skillRepository;
};
