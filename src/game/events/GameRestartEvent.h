#pragma once

#include "game/events/EventChannel.h"

#include <string>

namespace critters {

// Requests a restart of the game from the last written save. The payload is a reason for the log and may be empty.
class GameRestartEvent : public EventChannel<GameRestartEvent, std::string> {};

} // namespace critters
