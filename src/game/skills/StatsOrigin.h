#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// Whose stats determine the strength of a skill.
ENUM_OF(std::uint8_t, StatsOrigin, None, Caster, Target, Allies, Enemies);

} // namespace critters
