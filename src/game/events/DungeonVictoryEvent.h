#pragma once

#include "game/events/EventChannel.h"

class DungeonVictoryPopupViewController;

// The popup of a won dungeon run is filled.
class DungeonVictoryEvent
	: public EventChannel<DungeonVictoryEvent, std::shared_ptr<DungeonVictoryPopupViewController>> {};
