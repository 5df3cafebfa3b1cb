#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The six equipment slots of a critter. Saves hold the number, so new values come at the end.
ENUM_OF(std::uint8_t, EquipmentType, Undefined, Weapon, HeadWear, Accessory, Collar, Armor, Boot);

std::string ToLocalizationKey(EquipmentType type);

} // namespace critters
