#pragma once

#include "base/Enum.h"

// What the battle scene is doing. In Undefined and Capturing only the fighters' own steps run.
ENUM(GameState, Undefined, Walking, Battle, Capturing);

// The game mode that a battle scene serves.
ENUM(GameStateOrigin, Campaign, Dungeon);

// A scripted walk that overrides what fighters would do.
ENUM(CinematicMode, None, MoveOut, MoveIn);
