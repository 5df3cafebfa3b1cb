#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// What changed, or failed to change, a fighter's health. Selects the reactions and the look of the floating number.
ENUM(DamageType, Skill, Heal, Burn, Regeneration, Thorns, Blind, Dodge, Poison, Doom, Shield);

} // namespace critters
