#pragma once

#include "base/Enum.h"

// What callers tell some of the popups.

// The part of the store that is shown first.
ENUM(TargetSection, Undefined, Coins, Gems, Charms);
// How the pointing hand is mirrored.
ENUM(HandFlags, None, FlipVertical, FlipHorizontal, FlipBoth);
ENUM_FLAGS(HandFlags);
// Why a new critter is presented.
ENUM(CharacterPresenterType, Hatch);
