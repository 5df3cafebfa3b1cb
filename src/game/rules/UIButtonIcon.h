#pragma once

#include "base/Enum.h"

// The small icons that can stand before an amount. The number is also the icon's place in the icon sheet of labels.
ENUM_OF(std::uint8_t, UIButtonIcon, None, Coin, Gem, DungeonTicket1 = 5, DungeonTicket2, DungeonTicket3, AdsReward,
	IAP = 255);
