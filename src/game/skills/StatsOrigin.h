#pragma once

#include "base/Enum.h"

// Whose stats a skill counts with.
ENUM_OF(std::uint8_t, StatsOrigin, None, Caster, Target, Allies, Enemies);
