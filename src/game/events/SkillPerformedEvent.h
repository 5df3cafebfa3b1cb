#pragma once

#include "game/events/EventChannel.h"

#include <string>

class NewSkillHandler;

struct SkillPerformedEventArgs {
	bool castByEnemy = false;
	int partyIndex = 0; // of the caster
	std::string characterUniqueId;
	// An active skill uses up the multicast that its caster had pending. A passive one is never multicast.
	bool isMulticast = false;
	bool isPassive = false;
};

struct SkillPerformed {
	std::shared_ptr<NewSkillHandler> skill;
	SkillPerformedEventArgs args;
};

// A fighter has used a skill, or one of its passive skills took effect.
class SkillPerformedEvent : public EventChannel<SkillPerformedEvent, SkillPerformed> {};
