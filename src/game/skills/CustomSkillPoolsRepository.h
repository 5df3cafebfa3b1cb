#pragma once

#include "game/critters/CharacterRole.h"
#include "game/critters/Traits.h"

namespace velmora {
class Members;
}

namespace critters {

struct TraitSkillPool {
	Traits trait{};
	std::vector<std::string> skills;

	void List(Members& m);
};

struct RoleSkillPool {
	CharacterRole role{};
	std::vector<std::string> skills;

	void List(Members& m);
};

// The skills that belong to a trait or a role.
struct CustomSkillPoolsRepository {
	std::vector<TraitSkillPool> traitSkillPools;
	std::vector<RoleSkillPool> roleSkillPools;

	// The skills of all pools that share a trait with the mask, without duplicates.
	std::vector<std::string> GetSkillsForTrait(Traits trait) const;
	// The skills of the first pool for exactly this role.
	std::vector<std::string> GetSkillsForRole(CharacterRole role) const;

	void List(Members& m);
};

} // namespace critters
