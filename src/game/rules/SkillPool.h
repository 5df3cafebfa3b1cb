#pragma once

#include "base/Enum.h"

// Where a critter's skill slot draws from, and where a skill was learned from.
ENUM_OF(std::uint8_t, SkillPool, Undefined, Base, Second, Third, Random, Role, Trait, Passive);
