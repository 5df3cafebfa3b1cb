#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The places in the store where the player can watch an advertisement for a reward.
ENUM(AdsPlacement, Undefined, FreeCharm, FreeCoins, FreeXpConsumable);

// The tag with which the advertisement is requested. Throws ArgumentException for Undefined and unknown placements.
std::string ToPlacementString(AdsPlacement placement);

} // namespace critters
