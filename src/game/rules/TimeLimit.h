#pragma once

#include "velmora/engine/tasks/Completion.h"
#include "velmora/engine/tasks/TimeLimit.h"

namespace critters {

using velmora::EndsWithin;

// The same for a Completion.
Task<bool> EndsWithin(double seconds, Completion<> end, CancellationToken cancellation = {});

} // namespace critters
