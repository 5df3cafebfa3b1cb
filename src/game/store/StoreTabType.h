#pragma once

#include "game/icons/AtlasSprite.h"
#include "velmora/base/Enum.h"

namespace critters {

ENUM_OF(std::uint8_t, StoreTabType, Undefined, Home, Equipments, Characters, Consumables, Currencies, Other);

// These throw ArgumentException for Undefined and unknown tabs.
AtlasSprite ToIconAddress(StoreTabType menuTabType);
std::string ToLocalizationKey(StoreTabType menuTabType);
std::string ToHeaderLocalizationKey(StoreTabType menuTabType);

} // namespace critters
