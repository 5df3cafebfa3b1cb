#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// Parameter types of some popups.

// The section that the store scrolls to.
ENUM(TargetSection, Undefined, Coins, Gems, Charms);
// How the pointing hand of a tutorial is mirrored.
ENUM(HandFlags, None, FlipVertical, FlipHorizontal, FlipBoth);
ENUM_FLAGS(HandFlags);
// The occasion on which a critter is presented.
ENUM(CharacterPresenterType, Hatch);

} // namespace critters
