#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The pool from which a skill was drawn. Saves hold the number, so new values come at the end.
ENUM_OF(std::uint8_t, SkillPool, Undefined, Base, Second, Third, Random, Role, Trait, Passive);

} // namespace critters
