#pragma once

#include "base/Enum.h"

// Where in the store an advertisement can be watched.
ENUM(AdsPlacement, Undefined, FreeCharm, FreeCoins, FreeXpConsumable);

// The tag under which it is shown. Throws ArgumentException for Undefined and unknown placements.
std::string ToPlacementString(AdsPlacement placement);
