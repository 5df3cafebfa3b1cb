#pragma once

#include "game/events/EventChannel.h"

class DungeonVictoryPopupViewController;

// Raised when the victory popup of a dungeon run is filled.
class DungeonVictoryEvent
	: public EventChannel<DungeonVictoryEvent, std::shared_ptr<DungeonVictoryPopupViewController>> {};
