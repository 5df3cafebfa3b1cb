#pragma once

#include "velmora/engine/tasks/Task.h"

namespace critters {

// Shows why the game cannot start, so that the player does not wait forever on the loading screen. The message is in
// the player's language, and the process exits with an error code.
class StartFailure {
public:
	// Awaits a step of the start and handles its exception. If the step has requested a restart, no message is shown.
	static Task<> Watch(Task<> step);
};

} // namespace critters
