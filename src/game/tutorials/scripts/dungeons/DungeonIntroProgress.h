#pragma once

#include "velmora/base/Owned.h"

namespace critters {

// A dungeon run ends the campaign screen and its tutorials. This object tells the tutorials of the next campaign screen
// that the run was part of one.
struct DungeonIntroProgress : Owned {
	bool dungeonTriggered = false;
};

} // namespace critters
