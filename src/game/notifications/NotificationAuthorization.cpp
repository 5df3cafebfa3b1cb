#include "game/notifications/NotificationAuthorization.h"

#include "engine/Completion.h"
#include "game/app/TimeLimit.h"

namespace {

constexpr double LongestWait = 60; // seconds

Task<> UntilAnswered(Completion<> answered) { co_await answered; }

} // namespace

Task<Velmora::AuthorizationStatus> AskForNotifications(
	std::shared_ptr<Velmora::INotificationCenter> center, CancellationToken cancellation) {
	const Completion<> answered;
	const Token binding = center->authorizationChanged().Bind([answered] { answered.TrySet(); });
	center->RequestAuthorization();
	co_await EndsWithin(LongestWait, UntilAnswered(answered), cancellation);
	binding->Dispose();
	answered.TrySet();
	co_return center->authorizationStatus();
}
