#pragma once

#include "engine/tasks/Completion.h"

// Threads for work that must not hold up a frame. The work takes copies and touches nothing of the game; workers may
// read clocks and device facts, and may log.
class WorkerPool {
public:
	static void Start(std::function<void()> work);
	// Finishes the work under way and what is queued, with what it hands over to the main thread meanwhile. The engine
	// ends so.
	static void Stop();
	// Blocks until no work is left, or for so many seconds of real time. What the work hands over stays queued.
	static void WaitUntilIdle(double limit);
};

// Runs a plain function on a worker. The task itself stays on the main thread and goes on at the first update point
// after the work has ended. A token cancelled before the work starts prevents it; later, it drops the result.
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
