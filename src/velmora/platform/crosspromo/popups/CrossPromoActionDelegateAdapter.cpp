#include "velmora/platform/crosspromo/popups/CrossPromoActionDelegateAdapter.h"

#include "velmora/platform/journeys/IPlayerJourney.h"
#include "velmora/platform/popups/PopupRequest.h"

namespace velmora::CrossPromo {

namespace {

// The callback's error message, or nothing on success.
using Outcome = Completion<std::optional<std::string>>;

// Shared by a call's callbacks. If a disposed service drops them without calling, the wait is cancelled.
struct PendingCall {
	Outcome outcome;
	~PendingCall() { outcome.TryCancel(); }
};

Outcome Confirm(IPlayerJourneyInternal& playerJourney, const std::string& actionId) {
	const auto call = std::make_shared<PendingCall>();
	playerJourney.ConfirmActionById(
		actionId, [call] { call->outcome.TrySet(std::nullopt); },
		[call](const std::string& error) { call->outcome.TrySet(error); });
	return call->outcome;
}

} // namespace

CrossPromoActionDelegateAdapter::CrossPromoActionDelegateAdapter(std::shared_ptr<IPopupsInternal> popups,
	const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IPlayerJourneyInternal> playerJourney)
	: popups(std::move(popups)),
	  logger(logger->WithPrefix("[CrossPromoActionDelegateAdapter]")),
	  playerJourney(std::move(playerJourney)) {}

void CrossPromoActionDelegateAdapter::Dispose() {
	if (lifetime.isCancelled()) return;
	logger->LogDebug("Disposing CrossPromoActionDelegateAdapter");
	lifetime.Cancel();
}

Task<bool> CrossPromoActionDelegateAdapter::ShowPopup(std::string popupId) {
	if (lifetime.isCancelled()) co_return RefuseAsDisposed("Attempted to show popup on disposed adapter: " + popupId);
	if (popupId.empty()) co_return Fail("Cannot show CrossPromo popup: popupId is null or empty");
	if (!popups) co_return Fail("Cannot show CrossPromo popup '" + popupId + "': PopupOffers service is not enabled");

	co_await Popups::WaitForDownload(popups, popupId, logger, lifetime.token());
	logger->LogDebug("Attempting to show CrossPromo popup: " + popupId);
	const Popups::PopupEnd end = co_await Popups::RequestPopup(popups, popupId, lifetime.token());
	if (!end.isDone) co_return Fail("Failed to show CrossPromo popup: " + popupId + ", Error: " + end.reason);
	co_return Succeed("CrossPromo popup shown successfully: " + popupId);
}

Task<bool> CrossPromoActionDelegateAdapter::ConfirmAction(std::string actionId) {
	if (lifetime.isCancelled())
		co_return RefuseAsDisposed("Attempted to confirm action on disposed adapter: " + actionId);
	if (actionId.empty()) co_return Fail("Cannot confirm action: actionId is null or empty");
	if (!playerJourney)
		co_return Fail("Cannot confirm action '" + actionId + "': PlayerJourney service is not available");

	logger->LogDebug("Confirming CrossPromo action in PlayerJourney: " + actionId);
	const auto error = co_await Confirm(*playerJourney, actionId);
	if (error) co_return Fail("Failed to confirm CrossPromo action: " + actionId + ", Error: " + *error);
	co_return Succeed("CrossPromo action confirmed successfully: " + actionId);
}

bool CrossPromoActionDelegateAdapter::Succeed(const std::string& message) const {
	logger->LogDebug(message);
	return true;
}

bool CrossPromoActionDelegateAdapter::Fail(const std::string& message) const {
	logger->LogError(message);
	return false;
}

bool CrossPromoActionDelegateAdapter::RefuseAsDisposed(const std::string& message) const {
	logger->LogWarning(message);
	return false;
}

} // namespace velmora::CrossPromo
