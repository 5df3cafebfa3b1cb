/*
 * Races the task, index 0, against a delay, index 1, then cancels the delay so that it does not
 * linger.
 */
#include "velmora/engine/tasks/TimeLimit.h"

#include "velmora/engine/tasks/TaskGroups.h"

namespace velmora {

Task<bool> EndsWithin(double seconds, AnyTask task, CancellationToken cancellation) {
	CancellationSource limit{cancellation};
	const int first = co_await Race({std::move(task), After(seconds, limit.token())});
	limit.Cancel();
	cancellation.ThrowIfCancelled();
	co_return first == 0;
}

} // namespace velmora
