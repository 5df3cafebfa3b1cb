/*
 * Races the task against a timer and returns true when the task, at index 0, finishes first.
 */
#include "game/app/TimeLimit.h"

#include "engine/TaskGroups.h"

Task<bool> EndsWithin(double seconds, AnyTask task, CancellationToken cancellation) {
	CancellationSource limit{cancellation};
	const int first = co_await Race({std::move(task), After(seconds, limit.token())});
	limit.Cancel();
	cancellation.ThrowIfCancelled();
	co_return first == 0;
}
