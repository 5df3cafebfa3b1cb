#pragma once

#include "base/Owned.h"

// A dungeon run ends the campaign screen and its tutorials. This tells those of the next screen that the run was a
// lesson.
struct DungeonIntroProgress : Owned {
	bool dungeonTriggered = false;
};
