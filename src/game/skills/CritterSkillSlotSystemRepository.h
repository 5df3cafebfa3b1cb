#pragma once

#include "base/collections/OrderedMap.h"
#include "game/rules/SkillPool.h"

#include <memory>

class Members;

// One of a critter's places for skills.
struct CritterSkillSlot {
	std::int32_t slot = 0;
	SkillPool type{};
	std::int32_t levelAvailable = 0; // the critter's level at which it opens

	// Active skills are used in turns; the others work by themselves.
	bool IsActiveSlot() const {
		return type == SkillPool::Base || type == SkillPool::Second || type == SkillPool::Third ||
			type == SkillPool::Random;
	}

	void List(Members& m);
};

// The places for skills that every critter has.
struct CritterSkillSlotSystemRepository {
	std::vector<std::shared_ptr<CritterSkillSlot>> skillSlotsList;
	OrderedMap<std::int32_t, std::shared_ptr<CritterSkillSlot>> skillSlots;

	void Prepare();
	// Takes the list from the look-up.
	void UpdateList();
	std::int32_t GetNumberOfSkillSlots() const { return static_cast<std::int32_t>(skillSlots.size()); }
	// 99, which no critter reaches, for a slot that does not exist.
	std::int32_t GetLevelToUnlockSkill(std::int32_t skillSlot) const;

	void List(Members& m);
};
