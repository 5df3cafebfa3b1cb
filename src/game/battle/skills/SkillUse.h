#pragma once

#include "velmora/engine/scene/Ref.h"

#include <functional>
#include <memory>

namespace critters {

class CharacterPack;
class CharacterWalk;
class NewSkillHandler;

// One use of a skill, with the state of the battle as the caster sees it.
struct SkillUse {
	std::shared_ptr<NewSkillHandler> skill = {};
	Ref<CharacterWalk> target = {};          // the caster's present target
	Ref<CharacterWalk> triggeredTarget = {}; // the other fighter in the event that triggered a passive skill
	// Swapped for a confused caster.
	Ref<CharacterPack> allies = {};
	Ref<CharacterPack> opponents = {};
	// Called for each execution and each fighter that it hits.
	std::function<void(CharacterWalk& target)> hitCallback = {};
	// Called if the skill cannot start.
	std::function<void()> cancelCallback = {};
	bool noDelay = false;
	bool hasMulticast = false;
};

} // namespace critters
