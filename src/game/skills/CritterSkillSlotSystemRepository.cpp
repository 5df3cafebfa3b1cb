/*
 * Keeps skill slots both as a list, which is the part bound to the data, and as a map for lookup
 * by slot number. Prepare fills the map from the list, so changes made in the map reach the data
 * only after UpdateList.
 */
#include "game/skills/CritterSkillSlotSystemRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

void CritterSkillSlot::List(Members& m) { m("slot", slot)("Type", type)("levelAvailable", levelAvailable); }

void CritterSkillSlotSystemRepository::Prepare() { FillLookup(skillSlots, skillSlotsList, &CritterSkillSlot::slot); }

void CritterSkillSlotSystemRepository::UpdateList() { BakeLookup(skillSlotsList, skillSlots); }

std::int32_t CritterSkillSlotSystemRepository::GetLevelToUnlockSkill(std::int32_t skillSlot) const {
	// Find returns a pointer to the map's value, which is itself a pointer; hence the double
	// dereference below.
	const std::shared_ptr<CritterSkillSlot>* slot = skillSlots.Find(skillSlot);
	return slot ? (*slot)->levelAvailable : 99;
}

void CritterSkillSlotSystemRepository::List(Members& m) { m("SkillSlotsList", skillSlotsList); }

} // namespace critters
