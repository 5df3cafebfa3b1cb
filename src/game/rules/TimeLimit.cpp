#include "game/rules/TimeLimit.h"

#include "velmora/engine/tasks/TaskGroups.h"

namespace critters {

namespace {

Task<> UntilEnded(Completion<> end, CancellationToken cancellation) { co_await end.Wait(cancellation); }

} // namespace

Task<bool> EndsWithin(double seconds, AnyTask task, CancellationToken cancellation) {
	CancellationSource limit{cancellation};
	const int first = co_await Race({std::move(task), After(seconds, limit.token())});
	limit.Cancel();
	cancellation.ThrowIfCancelled();
	co_return first == 0;
}

Task<bool> EndsWithin(double seconds, Completion<> end, CancellationToken cancellation) {
	CancellationSource wait{cancellation};
	const bool hasEnded = co_await EndsWithin(seconds, UntilEnded(end, wait.token()), cancellation);
	wait.Cancel();
	co_return hasEnded;
}

} // namespace critters
