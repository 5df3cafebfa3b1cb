/*
 * Adapts the callback calls of the profile manager to tasks: each function wraps one call in a
 * lambda, and ToTask supplies the callbacks that complete the task.
 */
#include "game/profiles/service/ProfileRequests.h"

#include "game/requests/PlatformRequestException.h"
#include "velmora/engine/tasks/Completion.h"

namespace critters {

namespace ProfileRequests {

namespace {

// The call is made before this returns, so the lambdas passed in may capture by reference. The
// callbacks can run later and therefore hold copies of the outcome, which share one result with
// the returned task. An error reaches the awaiting caller as an exception.
template<class T, class Call>
Task<T> ToTask(const Call& call, CancellationToken cancellation) {
	const Completion<T> outcome;
	const auto succeed = [outcome](const T& value) { outcome.TrySet(value); };
	const auto fail = [outcome](const PlayerProfileError& error) {
		outcome.TryFail(std::make_exception_ptr(PlatformRequestException(error.errorCode, error.errorMessage)));
	};
	call(succeed, fail);
	return outcome.Wait(std::move(cancellation));
}

} // namespace

Task<Profile> FetchOwn(Manager& manager, CancellationToken cancellation) {
	return ToTask<Profile>([&](auto succeed, auto fail) { manager.FetchPlayerProfile(succeed, fail); }, cancellation);
}

Task<Manager::Profiles> FetchPublic(
	Manager& manager, const std::vector<std::string>& accountIds, CancellationToken cancellation) {
	return ToTask<Manager::Profiles>(
		[&](auto succeed, auto fail) { manager.FetchPublicPlayerProfiles(accountIds, succeed, fail); }, cancellation);
}

Task<Profile> Publish(Manager& manager, Profile profile, CancellationToken cancellation) {
	return ToTask<Profile>(
		[&](auto succeed, auto fail) { manager.PublishPlayerProfile(profile, succeed, fail); }, cancellation);
}

} // namespace ProfileRequests

} // namespace critters
