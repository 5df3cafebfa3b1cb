#pragma once

#include "game/battle/skills/SkillUse.h"
#include "game/skills/TargetType.h"

#include <vector>

// Whom a skill reaches, by its target mask: which teams form the pool, who is taken in any case, and by which key the
// rest is ordered until there are enough.
std::vector<Ref<CharacterWalk>> GetTargets(const SkillUse& use, CharacterWalk& origin, TargetType targetMask);
