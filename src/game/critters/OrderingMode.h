#pragma once

#include "base/Enum.h"

// How a list of critters is sorted.
ENUM(OrderingMode, Rank, Level, Rarity, DexNumber, HasRewardToCollect, Known);

// Throws ArgumentException for an unknown mode.
std::string ToFilterNameKey(OrderingMode mode);
