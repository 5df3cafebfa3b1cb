#pragma once

#include "game/icons/AtlasSprite.h"
#include "velmora/base/Enum.h"

#include <optional>

namespace critters {

// The tabs of the menu bar.
ENUM_OF(std::uint8_t, MenuTabType, Undefined, Shop, Dex, Map, Breed, Roster, Train, Dungeon);

// Throws ArgumentException for Undefined and unknown tabs.
AtlasSprite ToIconAddress(MenuTabType menuTabType);
// The localization key of a tab's label. There is none, since tabs show only icons.
constexpr std::optional<std::string_view> ToKey(MenuTabType) { return std::nullopt; }

} // namespace critters
