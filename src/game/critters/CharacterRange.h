/*
 * Declares the ranges as combinable bit flags, with None as 0.
 */
#pragma once

#include "velmora/base/Enum.h"

namespace critters {

ENUM_OF(std::uint8_t, CharacterRange, None, Melee = 1, Ranged = 2, Any = 255);
ENUM_FLAGS(CharacterRange);

std::string ToLocalizationKey(CharacterRange range);

} // namespace critters
