#pragma once

#include "base/Enum.h"

// The orders in which the player can sort critters.
ENUM(OrderingMode, Rank, Level, Rarity, DexNumber, HasRewardToCollect, Known);

// Throws ArgumentException for an unknown mode.
std::string ToFilterNameKey(OrderingMode mode);
