#pragma once

#include "game/critters/CharacterInstance.h"
#include "velmora/base/collections/OrderedSet.h"

namespace critters {

class Economy;
struct CharacterInformation;
struct CharacterSkillRepository;

// Weighted random choice of a critter's skills, from the pool for the slot and the species. Returns "tackle" if there
// is no candidate.
class SkillDraw {
public:
	using ExcludedSkills = OrderedSet<std::string>;

	SkillDraw(const Economy& economy, const CharacterSkillRepository& skillRepository)
		: economy(economy), skillRepository(skillRepository) {}

	// If there is no pool or it is empty, uses all skills that the species can learn and the critter does not have.
	std::string DrawCharacterSkill(const CharacterInformation& species, const CharacterInstance::Skills& present,
		SkillPool pool, const ExcludedSkills& excluded) const;

	// Random has no list of its own and is never empty.
	bool IsPoolEmpty(const CharacterInformation& species, SkillPool pool) const;
	bool IsSkillInPool(const CharacterInformation& species, const std::string& skillId, SkillPool pool) const;

private:
	std::vector<std::string> PoolOf(const CharacterInformation& species, SkillPool pool) const;
	std::string DrawAnySkill(const CharacterInformation& species, const CharacterInstance::Skills& present,
		const ExcludedSkills& excluded) const;

	const Economy& economy;
	const CharacterSkillRepository& skillRepository;
};

} // namespace critters
