#pragma once

#include "game/critters/CharacterRole.h"
#include "game/critters/Traits.h"

class Members;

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

// The skills that a trait or a role brings along.
struct CustomSkillPoolsRepository {
	std::vector<TraitSkillPool> traitSkillPools;
	std::vector<RoleSkillPool> roleSkillPools;

	// Of every pool that shares a trait with these, each skill once.
	std::vector<std::string> GetSkillsForTrait(Traits trait) const;
	// Of the first pool of exactly this role.
	std::vector<std::string> GetSkillsForRole(CharacterRole role) const;

	void List(Members& m);
};
