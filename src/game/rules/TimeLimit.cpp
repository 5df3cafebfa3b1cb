#include "game/rules/TimeLimit.h"

namespace critters {

namespace {

Task<> UntilEnded(Completion<> end, CancellationToken cancellation) { co_await end.Wait(cancellation); }

} // namespace

Task<bool> EndsWithin(double seconds, Completion<> end, CancellationToken cancellation) {
	CancellationSource wait{cancellation};
	const bool hasEnded = co_await EndsWithin(seconds, UntilEnded(end, wait.token()), cancellation);
	wait.Cancel();
	co_return hasEnded;
}

} // namespace critters
