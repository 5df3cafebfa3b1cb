#pragma once

#include "engine/tasks/Completion.h"

// Waits for a task, but only so many seconds of frame time. False when time was up; the task then runs on. What has
// become of it is for the caller to ask.
Task<bool> EndsWithin(double seconds, AnyTask task, CancellationToken cancellation = {});

// The same for something that others bring to its end.
Task<bool> EndsWithin(double seconds, Completion<> end, CancellationToken cancellation = {});
