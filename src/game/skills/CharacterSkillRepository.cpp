/*
 * Turns the loaded lists of skills and precasts into maps for lookup by id and by trait. Prepare
 * needs filled lists and remoteSkillIds, and has to run again after they change, as nothing else
 * here updates the maps. NewSkillHandler finds skills through the map alone, so one that Prepare
 * leaves out does not exist for it.
 */
#include "game/skills/CharacterSkillRepository.h"

#include "game/skills/CharacterSkillInformation.h"
#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

#include <algorithm>

namespace critters {

void SkillPrecast::List(Members& m) { m("SkillTrait", skillTrait)("PrecastPrefab", precastPrefab); }

void CharacterSkillRepository::Prepare() {
	std::vector<std::shared_ptr<CharacterSkillInformation>> enabledSkills;
	for (const std::shared_ptr<CharacterSkillInformation>& skill : skillInformationList) {
		if (skill && (skill->enabled || remoteSkillIds.Contains(skill->id))) enabledSkills.push_back(skill);
	}
	FillLookup(skills, enabledSkills, &CharacterSkillInformation::id);
	FillLookup(precastMap, preCasts, &SkillPrecast::skillTrait);
}

void CharacterSkillRepository::OrganizeSkills() {
	// The sort below reads every entry through its pointer, so null entries have to go first.
	std::erase(skillInformationList, nullptr);
	// False sorts before true, hence the negated enabled in the key.
	std::ranges::sort(skillInformationList, {},
		[](const auto& skill) { return std::pair(!skill->enabled, std::string_view(skill->id)); });
}

void CharacterSkillRepository::List(Members& m) {
	m("SkillInformationList", skillInformationList)("PreCasts", preCasts)("CustomSkillPools", customSkillPools);
}

} // namespace critters
