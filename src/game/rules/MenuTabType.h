#pragma once

#include "base/Enum.h"
#include "game/icons/AtlasSprite.h"

#include <optional>

// The tabs along the bottom of the screen.
ENUM_OF(std::uint8_t, MenuTabType, Undefined, Shop, Dex, Map, Breed, Roster, Train, Dungeon);

// Throws ArgumentException for Undefined and unknown tabs.
AtlasSprite ToIconAddress(MenuTabType menuTabType);
// The text key of a tab: none, the tabs show icons only.
constexpr std::optional<std::string_view> ToKey(MenuTabType) { return std::nullopt; }
