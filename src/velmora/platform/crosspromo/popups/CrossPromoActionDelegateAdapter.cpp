#include "velmora/platform/crosspromo/popups/CrossPromoActionDelegateAdapter.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/journeys/IPlayerJourney.h"
#include "velmora/platform/popups/IPopups.h"

namespace velmora::CrossPromo {

namespace {

// The callback's error message, or nothing on success.
using Outcome = Completion<std::optional<std::string>>;

// Shared by a call's callbacks. If a disposed service drops them without calling, the wait is cancelled.
struct PendingCall {
	Outcome outcome;
	~PendingCall() { outcome.TryCancel(); }
};

Outcome Show(IPopupsInternal& popups, const std::string& popupId) {
	const auto call = std::make_shared<PendingCall>();
	popups.TryShowingPopupById(popupId,
		[call](const auto& error) { call->outcome.TrySet(error ? std::optional(error->errorMessage) : std::nullopt); });
	return call->outcome;
}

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

	co_await WaitForDownload(popupId);
	logger->LogDebug("Attempting to show CrossPromo popup: " + popupId);
	const Outcome end;
	const auto onDelivered = [end, popupId](const std::string& id) {
		if (id == popupId) end.TrySet(std::nullopt);
	};
	const auto onDropped = [end, popupId](const Popups::DroppedPopup& popup) {
		if (popup.popupId == popupId) end.TrySet(popup.isObsolete ? std::nullopt : std::optional(popup.reason));
	};
	Disposables subscriptions;
	subscriptions.Add({popups->onPopupDelivered().Bind(onDelivered), popups->onPopupDropped().Bind(onDropped)});
	const ScopeExit unsubscribe([&] { subscriptions.Dispose(); });
	try {
		auto error = co_await Show(*popups, popupId);
		// A popup that was accepted may have to wait for another one or for the end of a round.
		if (!error) error = co_await end.Wait(lifetime.token());
		if (error) co_return Fail("Failed to show CrossPromo popup: " + popupId + ", Error: " + *error);
		co_return Succeed("CrossPromo popup shown successfully: " + popupId);
	} catch (const Exception& failure) {
		co_return Fail("Exception while showing popup " + popupId + ": " + failure.message());
	}
}

// At a start, the journeys' state usually arrives before the popups.
Task<> CrossPromoActionDelegateAdapter::WaitForDownload(std::string popupId) {
	const Completion<> downloaded;
	const auto look = [downloaded, popupId](const IPopups::PopupsById& cache) {
		if (cache.Find(popupId)) downloaded.TrySet();
	};
	popups->GetCache(look, {});
	if (downloaded.isEnded()) co_return;

	logger->LogWarning("Popup id: " + popupId + " is not shown until it is downloaded");
	const Token subscription = popups->onPopupDownloaded().Bind(this, [this, look] { popups->GetCache(look, {}); });
	const ScopeExit unsubscribe([&] { subscription->Dispose(); });
	co_await downloaded.Wait(lifetime.token());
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
