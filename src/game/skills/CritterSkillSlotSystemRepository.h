#pragma once

#include "game/rules/SkillPool.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>

namespace velmora {
class Members;
}

namespace critters {

// One skill slot of a critter.
struct CritterSkillSlot {
	std::int32_t slot = 0;
	SkillPool type{};
	std::int32_t levelAvailable = 0; // the critter's level at which the slot is unlocked

	// Skills in active slots are used in turn; the others are passive.
	bool IsActiveSlot() const {
		return type == SkillPool::Base || type == SkillPool::Second || type == SkillPool::Third ||
			type == SkillPool::Random;
	}

	void List(Members& m);
};

// The skill slots that every critter has.
struct CritterSkillSlotSystemRepository {
	std::vector<std::shared_ptr<CritterSkillSlot>> skillSlotsList;
	OrderedMap<std::int32_t, std::shared_ptr<CritterSkillSlot>> skillSlots;

	void Prepare();
	// Rebuilds the list from the map.
	void UpdateList();
	std::int32_t GetNumberOfSkillSlots() const { return static_cast<std::int32_t>(skillSlots.size()); }
	// Returns 99, which no critter reaches, if there is no such slot.
	std::int32_t GetLevelToUnlockSkill(std::int32_t skillSlot) const;

	void List(Members& m);
};

} // namespace critters
