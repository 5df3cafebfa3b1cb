#pragma once

#include "game/battle/skills/SkillUse.h"
#include "game/skills/TargetType.h"

#include <vector>

namespace critters {

// Selects the targets of a skill. The flags in targetMask define the teams to choose from, fighters that are always
// included, and the stat by which the others are sorted until there are enough.
std::vector<Ref<CharacterWalk>> GetTargets(const SkillUse& use, CharacterWalk& origin, TargetType targetMask);

} // namespace critters
