#pragma once

#include "base/Enum.h"

// The six equipment slots of a critter.
ENUM_OF(std::uint8_t, EquipmentType, Undefined, Weapon, HeadWear, Accessory, Collar, Armor, Boot);

std::string ToLocalizationKey(EquipmentType type);
