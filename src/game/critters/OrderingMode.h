#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The orders in which the player can sort critters.
ENUM(OrderingMode, Rank, Level, Rarity, DexNumber, HasRewardToCollect, Known);

// Throws ArgumentException for an unknown mode.
std::string ToFilterNameKey(OrderingMode mode);

} // namespace critters
