#pragma once

#include "velmora/engine/tasks/Task.h"

namespace velmora {

// Awaits a task with a timeout in seconds of frame time. Returns false after the timeout; the task then continues. If
// the task fails or is cancelled in time, the exception is passed on.
Task<bool> EndsWithin(double seconds, AnyTask task, CancellationToken cancellation = {});

} // namespace velmora
