#pragma once

#include "game/events/EventChannel.h"

#include <string>

namespace critters {

class NewSkillHandler;

struct SkillPerformedEventArgs {
	bool castByEnemy = false;
	int partyIndex = 0; // of the caster
	std::string characterUniqueId;
	// An active skill of a fighter with Multicast is cast twice, which uses up that status. Passive skills are never
	// multicast.
	bool isMulticast = false;
	bool isPassive = false;
};

struct SkillPerformed {
	std::shared_ptr<NewSkillHandler> skill;
	SkillPerformedEventArgs args;
};

// Raised when a fighter uses a skill or one of its passive skills takes effect.
class SkillPerformedEvent : public EventChannel<SkillPerformedEvent, SkillPerformed> {};

} // namespace critters
