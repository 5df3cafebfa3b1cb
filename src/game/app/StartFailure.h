#pragma once

#include "engine/tasks/Task.h"

// Nobody waits before the loading screen for ever. When a step of the start fails, the screen says in the player's
// language what is wrong, and the process will end with a failure code.
class StartFailure {
public:
	// Takes the step's failure, if any. A step that fails after ordering a restart gets its next try instead.
	static Task<> Watch(Task<> step);
};
