/*
 * Combines tasks by registering a callback on each and then suspending on one shared Completion,
 * which the first decisive callback settles.
 */
#include "velmora/engine/tasks/TaskGroups.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/tasks/Waits.h"

#include <memory>

namespace velmora {

Task<> WhenAll(std::vector<AnyTask> tasks) {
	Completion<> all;
	// The callbacks share this count on the heap, as those of tasks that run on can outlive this
	// coroutine's frame.
	auto remaining = std::make_shared<std::size_t>(tasks.size());
	// Without tasks there is no callback to settle it.
	if (tasks.empty()) all.TrySet();
	for (const auto& task : tasks) {
		task.WhenEnded([all, remaining, task] {
			if (task.outcome() == TaskOutcome::Failed)
				all.TryFail(task.failure());
			else if (task.outcome() == TaskOutcome::Cancelled)
				all.TryCancel();
			else if (--*remaining == 0)
				all.TrySet();
		});
	}
	co_await all;
}

Task<int> Race(std::vector<AnyTask> tasks) {
	Completion<int> first;
	for (int i = 0; i < static_cast<int>(tasks.size()); ++i) {
		tasks[i].WhenEnded([first, i] { first.TrySet(i); });
	}
	// The index tells which task to ask how it ended, so its failure or cancellation reaches
	// whoever awaits the race.
	const int winner = co_await first;
	const auto& task = tasks[winner];
	if (task.outcome() == TaskOutcome::Failed) std::rethrow_exception(task.failure());
	if (task.outcome() == TaskOutcome::Cancelled) throw Cancelled();
	co_return winner;
}

Task<> After(double seconds, CancellationToken token) { co_await Delay(seconds, std::move(token)); }

Task<> DelayAfter(Task<> task, double seconds, CancellationToken token) {
	co_await task;
	co_await Delay(seconds, std::move(token));
}

} // namespace velmora
