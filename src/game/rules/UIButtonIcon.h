#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The icons that can be shown before an amount. The value is also the icon's index in the sprite sheet for labels.
ENUM_OF(std::uint8_t, UIButtonIcon, None, Coin, Gem, DungeonTicket1 = 5, DungeonTicket2, DungeonTicket3, AdsReward,
	IAP = 255);

} // namespace critters
