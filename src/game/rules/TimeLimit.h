#pragma once

#include "engine/tasks/Completion.h"

// Waits for a task, but only so many seconds of frame time. False when time was up; the task then runs on. A task
// that fails or is cancelled in time does the same to this one.
Task<bool> EndsWithin(double seconds, AnyTask task, CancellationToken cancellation = {});

// The same for something that others bring to its end.
Task<bool> EndsWithin(double seconds, Completion<> end, CancellationToken cancellation = {});
