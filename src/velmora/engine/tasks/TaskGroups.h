#pragma once

#include "velmora/engine/tasks/Completion.h"

#include <vector>

namespace velmora {

// Ends when all tasks are done. The first failure or cancellation ends it at once; the others run on.
Task<> WhenAll(std::vector<AnyTask> tasks);

// Ends with the first task that ends, in whatever way, and returns its index. The others run on, and their results are
// ignored. A timeout is a race with After.
Task<int> Race(std::vector<AnyTask> tasks);

// A Delay as a task, to race against.
Task<> After(double seconds, CancellationToken token = {});

// Waits for the task, then so many seconds more. The token counts for the delay only.
Task<> DelayAfter(Task<> task, double seconds, CancellationToken token = {});

// Waits for a task, but no longer than the token allows; the task itself runs on.
template<class T>
Task<T> Until(Task<T> task, CancellationToken token) {
	Completion<> ended;
	task.WhenEnded([ended] { ended.TrySet(); });
	co_await ended.Wait(std::move(token));
	co_return co_await std::move(task);
}

} // namespace velmora
