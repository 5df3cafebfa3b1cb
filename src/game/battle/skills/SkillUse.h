#pragma once

#include "engine/scene/Ref.h"

#include <functional>
#include <memory>

class CharacterPack;
class CharacterWalk;
class NewSkillHandler;

// One use of a skill, as its caster sees the field at that moment.
struct SkillUse {
	std::shared_ptr<NewSkillHandler> skill = {};
	Ref<CharacterWalk> target = {};          // whom the caster is fighting
	Ref<CharacterWalk> triggeredTarget = {}; // whom the event was about that set off a passive skill
	// A confused caster has these two the wrong way round.
	Ref<CharacterPack> allies = {};
	Ref<CharacterPack> opponents = {};
	// Once for each execution and each fighter that it reaches.
	std::function<void(CharacterWalk& target)> hitCallback = {};
	// When the skill cannot start.
	std::function<void()> cancelCallback = {};
	bool noDelay = false;
	bool hasMulticast = false;
};
