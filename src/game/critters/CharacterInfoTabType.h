#pragma once

#include "base/Enum.h"

// The tabs of the critter information screen.
ENUM_OF(std::uint8_t, CharacterInfoTabType, Undefined, Skills, Equipment, SimpleEquipment);
