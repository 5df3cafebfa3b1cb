#pragma once

#include "base/collections/OrderedMap.h"
#include "base/collections/OrderedSet.h"
#include "engine/assets/AssetKey.h"
#include "game/skills/CustomSkillPoolsRepository.h"

#include <memory>

struct CharacterSkillInformation;

// What is seen before a skill of that trait.
struct SkillPrecast {
	Traits skillTrait{};
	AssetKey precastPrefab;

	void List(Members& m);
};

// All skills.
struct CharacterSkillRepository {
	std::vector<std::shared_ptr<CharacterSkillInformation>> skillInformationList;
	std::vector<std::shared_ptr<SkillPrecast>> preCasts;
	CustomSkillPoolsRepository customSkillPools;

	OrderedMap<std::string, std::shared_ptr<CharacterSkillInformation>> skills; // without those that ship disabled
	OrderedMap<Traits, std::shared_ptr<SkillPrecast>> precastMap;

	// What the configuration service has sent stays in the look-up, enabled or not: saved critters may know it.
	OrderedSet<std::string> remoteSkillIds;

	void Prepare();
	// Sorts the list: enabled skills first, then by id.
	void OrganizeSkills();
	void List(Members& m);
};
