#pragma once

#include "velmora/engine/tasks/Completion.h"

namespace velmora {

// The thread pool, for work that must not hold up a frame. A job takes copies and touches no game state; it may read
// clocks and device information, and may log.
class WorkerPool {
public:
	static void Start(std::function<void()> work);
	// Finishes all running and queued jobs, and what they post to the main thread meanwhile. Part of the engine's
	// shutdown.
	static void Stop();
	// Blocks until no job is left, or for so many seconds of real time. What the jobs post stays queued.
	static void WaitUntilIdle(double limit);
};

// Runs a plain function on the thread pool. The coroutine stays on the main thread and resumes at the first update
// point after the work has ended. A token cancelled before the work starts prevents it; later, it drops the result.
template<class Function, class T = std::invoke_result_t<Function>>
Task<T> RunOnPool(Function work, CancellationToken token = {}) {
	Completion<T> completion;
	WorkerPool::Start([work = std::move(work), completion, token]() mutable {
		if (token.isCancelled()) return;
		try {
			if constexpr (std::is_void_v<T>) {
				work();
				completion.TrySet();
			} else {
				completion.TrySet(work());
			}
		} catch (...) {
			completion.TryFail(std::current_exception());
		}
	});
	co_return co_await completion.Wait(token);
}

} // namespace velmora
