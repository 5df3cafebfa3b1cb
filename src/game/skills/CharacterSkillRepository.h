#pragma once

#include "game/skills/CustomSkillPoolsRepository.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/engine/assets/AssetKey.h"

#include <memory>

namespace critters {

struct CharacterSkillInformation;

// The visual effect that is shown before a skill with this trait.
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

	OrderedMap<std::string, std::shared_ptr<CharacterSkillInformation>> skills; // without disabled ones
	OrderedMap<Traits, std::shared_ptr<SkillPrecast>> precastMap;

	// Skills from the configuration service are always included, since saved critters may have them.
	OrderedSet<std::string> remoteSkillIds;

	void Prepare();
	// Sorts enabled skills first, then by id.
	void OrganizeSkills();
	void List(Members& m);
};

} // namespace critters
