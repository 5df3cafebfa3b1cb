/*
 * Turns the notification center's change event into something a coroutine can await for a limited
 * time.
 */
#include "game/notifications/NotificationAuthorization.h"

#include "game/rules/TimeLimit.h"

namespace critters {

namespace {

constexpr double AnswerTimeout = 60; // seconds

} // namespace

Task<AuthorizationStatus> AskForNotifications(
	std::shared_ptr<INotificationCenter> center, CancellationToken cancellation) {
	if (center->authorizationStatus() == AuthorizationStatus::Authorized) co_return center->authorizationStatus();
	const Completion<> answered;
	// Bound before the request, so an answer that arrives at once is not missed. The lambda holds
	// its own copy of the completion.
	const Token binding = center->authorizationChanged().Bind([answered] { answered.TrySet(); });
	center->RequestAuthorization();
	co_await EndsWithin(AnswerTimeout, answered, cancellation);
	binding->Dispose();
	co_return center->authorizationStatus();
}

} // namespace critters
