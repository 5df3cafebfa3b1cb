#pragma once

#include "game/events/EventChannel.h"

#include <string>

namespace critters {

// Requests a restart of the game from the last written save. The payload is a reason for the log and may be empty.
class GameRestartEvent : public EventChannel<GameRestartEvent, std::string> {
public:
	// The reason begins like this if a service has failed. All other restarts are intended.
	static constexpr const char* ServiceFailure = "Service ";
};

} // namespace critters
