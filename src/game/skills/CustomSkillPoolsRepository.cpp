/*
 * Collects skill ids from pools that are plain lists and are searched anew at each call. A query
 * by trait merges pools, while a query by role copies a single one, so repeated ids within a
 * role's pool stay in. Both return an empty vector if no pool matches.
 */
#include "game/skills/CustomSkillPoolsRepository.h"

#include "velmora/base/records/Members.h"

#include <algorithm>

namespace critters {

void TraitSkillPool::List(Members& m) { m("Trait", trait)("Skills", skills); }
void RoleSkillPool::List(Members& m) { m("Role", role)("Skills", skills); }

std::vector<std::string> CustomSkillPoolsRepository::GetSkillsForTrait(Traits trait) const {
	std::vector<std::string> found;
	for (const TraitSkillPool& pool : traitSkillPools) {
		// Neutral stands for an empty intersection, so one common trait is enough: a pool for Fire
		// and Water matches a mask of Water alone.
		if ((pool.trait & trait) == Traits::Neutral) continue;
		for (const std::string& skill : pool.skills) {
			// Keeps the order of first appearance: pools with a, b and then b, c give a, b, c.
			if (std::ranges::find(found, skill) == found.end()) found.push_back(skill);
		}
	}
	return found;
}

std::vector<std::string> CustomSkillPoolsRepository::GetSkillsForRole(CharacterRole role) const {
	const auto pool = std::ranges::find(roleSkillPools, role, &RoleSkillPool::role);
	return pool == roleSkillPools.end() ? std::vector<std::string>() : pool->skills;
}

void CustomSkillPoolsRepository::List(Members& m) {
	m("TraitSkillPools", traitSkillPools)("RoleSkillPools", roleSkillPools);
}

} // namespace critters
