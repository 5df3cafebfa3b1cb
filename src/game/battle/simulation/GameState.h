#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The state of the battle scene. In Undefined and Capturing the fighters are simulated, but the scene neither scrolls
// nor judges a result.
ENUM(GameState, Undefined, Walking, Battle, Capturing);

// The game mode that uses the battle scene.
ENUM(GameStateOrigin, Campaign, Dungeon);

// A scripted movement of the party, which replaces its normal behaviour.
ENUM(CinematicMode, None, MoveOut, MoveIn);

} // namespace critters
