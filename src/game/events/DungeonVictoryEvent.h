#pragma once

#include "game/events/EventChannel.h"

namespace critters {

class DungeonVictoryPopupViewController;

// Raised when the victory popup of a dungeon run is filled.
class DungeonVictoryEvent
	: public EventChannel<DungeonVictoryEvent, std::shared_ptr<DungeonVictoryPopupViewController>> {};

} // namespace critters
