#pragma once

#include "game/events/EventChannel.h"

#include <string>

// Raised with a reason, which may be empty, when the game is about to start again from its last written save.
class GameRestartEvent : public EventChannel<GameRestartEvent, std::string> {};
