#pragma once

#include "base/Enum.h"
#include "game/data/AtlasSprite.h"

// The tabs along the bottom of the screen.
ENUM_OF(std::uint8_t, MenuTabType, Undefined, Shop, Dex, Map, Breed, Roster, Train, Dungeon);

// Throws ArgumentException for Undefined and unknown tabs.
AtlasSprite ToIconAddress(MenuTabType menuTabType);
