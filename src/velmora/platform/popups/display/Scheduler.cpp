#include "velmora/platform/popups/display/Scheduler.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/Time.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/display/IPopupController.h"
#include "velmora/platform/popups/display/IWebViewController.h"
#include "velmora/platform/popups/display/OffersManager.h"
#include "velmora/platform/popups/display/ShowPopupErrors.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"

namespace velmora::Popups {

namespace {

constexpr std::int32_t CloseDelayMilliseconds = 1;
constexpr std::int32_t NextPopupDelayMilliseconds = 500;

const char* FlagText(bool flag) { return flag ? "true" : "false"; }

} // namespace

Scheduler::Scheduler(std::shared_ptr<const PTConfig> config, std::shared_ptr<IResourcesManager> resourcesManager,
	std::shared_ptr<IOffersManager> offersManager)
	: config(config),
	  logger(config->logger),
	  webView(config->webViewController),
	  gameHandler(config->popupOffersOptions.popupGameHandler),
	  resourcesManager(resourcesManager),
	  offersManager(std::move(offersManager)) {
	if (!webView)
		throw ArgumentException("[PopupOffers] PopupScheduler:Constructor - Web view controller cannot be null");
	resourcesManager->onResourceDownloaded().Bind(this, &Scheduler::OnPopupResourcesDownloaded);
}

void Scheduler::Dispose() {
	cancellation.Cancel();
	if (currentController) Release(currentPopupId);
	webView->Dispose();
}

// Requests

void Scheduler::ShowPopup(const std::string& popupId, const std::string& impression) {
	if (cancellation.isCancelled()) return;
	logger->LogDebug("PopupScheduler:ShowPopup - popupId: " + popupId);
	if (!CheckRequirementsToShowPopup(popupId, impression)) {
		return logger->LogDebug(
			"PopupScheduler:ShowPopup - popupId: " + popupId + " did not meet the requirements to be displayed.");
	}
	const auto controller = currentController;
	if (popupId != currentPopupId || !controller->isLoaded() || controller->wasShown())
		return TakeTurn(popupId, impression);
	logger->LogDebug("PopupScheduler:ShowPopup - show popupId: " + popupId);
	onPopupReadyToShow.Set(popupId);
	controller->Show();
	if (controller->wasShown())
		Send(AnalyticsEvents::ShowPopupsSuccess, {{"popup_id", popupId}, {"impression", impression}});
}

bool Scheduler::CheckRequirementsToShowPopup(const std::string& popupId, const std::string& impression) {
	if (!isNetworkEnabled) {
		logger->LogError("Popup won't load, there is no network available!");
		SendShowFailed(popupId, ShowPopupErrors::NetworkDisabled, true, impression);
		EnqueueRequestToShowPopup(popupId, impression);
		return false;
	}
	const auto data = resourcesManager->GetPopupDataById(popupId);
	if (data && offersManager && !offersManager->IsSupplyAvailable(*data)) {
		logger->LogWarning("Offer supply not available, popup: " + popupId);
		ReportDrop(popupId, ShowPopupErrors::OfferNotAvailable);
		return false;
	}
	if (!VerifyPermissionToShowPopups(popupId)) {
		logger->LogError("Popup not shown: disabled by the game!");
		Send(AnalyticsEvents::ShowPopupsDisabled,
			{{"reason", ShowPopupErrors::DisabledByGame}, {"popup_id", popupId}, {"added_to_waiting_queue", "true"},
				{"impression", impression}});
		ReportError(popupId, ShowPopupErrors::DisabledByGame);
		return false;
	}
	if (IsValidRequestToShowPopup(popupId)) return true;
	logger->LogDebug("PopupScheduler:ShowPopup - popupId not valid to be shown now: " + popupId);
	return false;
}

bool Scheduler::VerifyPermissionToShowPopups(const std::string& popupId) {
	const bool isOnScreen = currentController && currentController->wasShown();
	if ((isOnScreen && popupId == currentPopupId) || MayGameShowPopups()) return true;
	logger->LogWarning("popup blocked by the game!");
	// What the player sees stays, since its reward is yet to be claimed. A popup that still loads waits again.
	if (!isOnScreen) {
		if (currentController) {
			if (currentPopupId != popupId) EnqueueRequestToShowPopup(currentPopupId);
			Release(currentPopupId);
		}
		webView->Dispose();
	}
	EnqueueRequestToShowPopup(popupId);
	return false;
}

bool Scheduler::IsValidRequestToShowPopup(const std::string& popupId) {
	if (popupId.empty()) {
		logger->LogError("Invalid popupId: {0}", {}, {popupId});
		Refuse(popupId, ShowPopupErrors::IdNull);
		return false;
	}
	if (!resourcesManager->IsPopupIdOnList(popupId)) {
		logger->LogError("Incorrect popupId: {0}, it should be requested in UpdatePopupList.", {}, {popupId});
		Refuse(popupId, ShowPopupErrors::UnknownPopupId);
		return false;
	}
	if (CheckPopupDownload(popupId)) return true;
	WaitForDownload(popupId);
	return false;
}

bool Scheduler::CheckPopupDownload(const std::string& popupId) {
	if (resourcesManager->IsResourcesAvailable(popupId)) return true;
	logger->LogWarning("Popup data not downloaded yet!");
	SendShowFailed(popupId, ShowPopupErrors::NotInitialized, true);
	return false;
}

// A popup whose download failed is not queued, since it would be retried forever.
void Scheduler::WaitForDownload(const std::string& popupId) {
	if (!resourcesManager->HasDownloadFailed(popupId)) return EnqueueRequestToShowPopup(popupId);
	logger->LogError("Cache not found! Popup data not downloaded yet!");
	Refuse(popupId, ShowPopupErrors::NotDownloaded);
}

void Scheduler::TakeTurn(const std::string& popupId, const std::string& impression) {
	if (popupId == currentPopupId) {
		logger->LogDebug("PopupScheduler:ShowPopup - popup already visible");
		Send(AnalyticsEvents::ShowPopupsFailed,
			{{"reason", ShowPopupErrors::AlreadyVisible}, {"popup_id", popupId}, {"impression", impression}});
		ReportDrop(popupId, ShowPopupErrors::AlreadyVisible);
	} else if (webView->IsLoading() || webView->IsVisible()) {
		logger->LogDebug("PopupScheduler:ShowPopup - there is a popup visible - Let's enqueue popupId: " + popupId);
		EnqueueRequestToShowPopup(popupId, impression);
	} else if (currentController) {
		logger->LogDebug("PopupScheduler:ShowPopup - popupId " + popupId +
			" is different from current loaded popupId " + currentPopupId);
		EnqueueRequestToShowPopup(popupId, impression);
	} else if (hasPendingPopups()) {
		logger->LogDebug("PopupScheduler:ShowPopup - let's prioritize waiting popups and enqueue current request");
		EnqueueRequestToShowPopup(popupId, impression);
		DequeueNextPopup();
	} else {
		logger->LogDebug(
			"PopupScheduler:ShowPopup - no popup is loaded so, let's scheduled request to load and show popup: " +
			popupId);
		ScheduleRequestToShowPopup(popupId);
	}
}

void Scheduler::ForceShowPopup(const std::string& popupId) {
	if (popupId.empty()) return logger->LogError("PopupScheduler:EnqueuePopupWithTag - popup id is null or empty");
	if (isBusy()) {
		logger->LogError("PopupScheduler:LoadPopup - there is already a popup visible!");
		SendLoadFailed(popupId, ShowPopupErrors::AlreadyVisible, true);
	} else if (CheckPopupDownload(popupId)) {
		return LoadPopupController(popupId);
	} else if (!resourcesManager->IsPopupIdOnList(popupId) || resourcesManager->HasDownloadFailed(popupId)) {
		return Refuse(popupId, ShowPopupErrors::NotDownloaded); // it would hold up all others
	}
	if (std::ranges::count(popupsWithTag, popupId) > 0)
		return logger->LogInfo("PopupScheduler:EnqueuePopupWithTag - popup id already on queue");
	popupsWithTag.push_back(popupId);
}

void Scheduler::TryHidePopup() {
	const auto controller = currentController;
	if (!controller) return;
	if (controller->wasShown()) return controller->Hide(true);
	// Otherwise its page could still appear, and would be nobody's.
	GiveUp(currentPopupId, ShowPopupErrors::Hidden);
}

void Scheduler::SetNetworkEnabled(bool isEnabled) {
	if (std::exchange(isNetworkEnabled, isEnabled) == isEnabled) return;
	logger->LogDebug("Scheduler - Set network enabled = {0}", {}, {isEnabled});
	if (isEnabled) RetryPopups();
}

// Waiting queue

void Scheduler::EnqueueRequestToShowPopup(const std::string& popupId, const std::string& impression) {
	if (std::ranges::count(waiting, popupId, &WaitingPopup::id) > 0) {
		logger->LogWarning("popup already in the waiting queue: " + popupId);
		return Refuse(popupId, ShowPopupErrors::AlreadyVisibleAndDuplicatedIdInQueue, impression);
	}
	if (waiting.size() >= MaxWaitingPopups) {
		logger->LogWarning("reached max number of waiting popups! Popup will not be displayed: " + popupId);
		return Refuse(popupId, ShowPopupErrors::AlreadyVisibleAndMaxQueue, impression);
	}
	waiting.push_back({popupId, Clock().gameTime});
	logger->LogDebug("enqueue popupid " + popupId);
	Send(AnalyticsEvents::ShowPopupsEnqueued, {{"popup_id", popupId}, {"impression", impression}});
}

void Scheduler::RetryPopups() {
	logger->LogTrace("PopupScheduler:RetryPopups");
	DequeueNextPopup();
}

void Scheduler::DequeueNextPopup(const std::string& lastPopupId) {
	if (cancellation.isCancelled()) return;
	logger->LogTrace("PopupScheduler:DequeueNextPopup");
	if (isBusy())
		return logger->LogDebug(
			"PopupScheduler:DequeueNextPopup - can't dequeue popups because there is a popup visible");
	if (!popupsWithTag.empty()) return DequeuePopupWithTag();
	if (waiting.empty()) {
		logger->LogTrace("PopupScheduler:DequeueNextPopup - no enqueued popups");
		return webView->Dispose();
	}
	const WaitingPopup next = waiting.front();
	waiting.pop_front();
	logger->LogInfo("scheduling " + next.id + " last popup was " + lastPopupId);
	if (next.id.empty() || next.id == lastPopupId) {
		logger->LogError("PopupScheduler:DequeueNextPopup - popup id not valid: " + next.id);
		ReportDrop(next.id, ShowPopupErrors::SamePopupRequested);
		return DequeueNextPopup(lastPopupId);
	}
	Send(AnalyticsEvents::ShowPopupsDequeued,
		{{"popup_id", next.id}, {"queue_time", ToText(Clock().gameTime - next.since, "0.00000")}});
	logger->LogDebug("PopupScheduler:DequeueNextPopup - let's schedule popup: " + next.id);
	After(NextPopupDelayMilliseconds, [this, id = next.id] { ScheduleRequestToShowPopup(id); });
}

void Scheduler::DequeuePopupWithTag() {
	const std::string popupId = popupsWithTag.front();
	if (!MayGameShowPopups()) {
		logger->LogError("Popup not loaded: disabled by the game!");
		return SendLoadFailed(popupId, ShowPopupErrors::DisabledByGame, true);
	}
	logger->LogInfo(
		"PopupScheduler:DequeueNextPopup - popup with tag queue contains popups, dequeuing popups with tag first");
	popupsWithTag.pop_front();
	ForceShowPopup(popupId);
}

void Scheduler::OnPopupResourcesDownloaded(const OnResourceDownloadedEventArgs& report) {
	if (!report.data) return logger->LogError("null popup received after resources downloading");
	if (!waiting.empty() && waiting.front().id == report.id) DequeueNextPopup();
}

// Loading

void Scheduler::ScheduleRequestToShowPopup(const std::string& popupId) {
	if (currentController && popupId == currentPopupId) return; // it was requested again before it loaded
	logger->LogDebug("PopupScheduler:ScheduleRequestToShowPopup - popup id: " + popupId);
	if (isBusy()) return EnqueueRequestToShowPopup(popupId);
	logger->LogDebug("scheduled popup to be loaded: " + popupId);
	LoadPopup(popupId);
}

void Scheduler::LoadPopup(const std::string& popupId) {
	logger->LogDebug("Try Loading popup " + popupId);
	if (!isNetworkEnabled) {
		SendLoadFailed(popupId, ShowPopupErrors::NetworkDisabled, true);
		logger->LogError("PopupScheduler:LoadPopup - popup blocked to be shown to netword disabled: " + popupId + " !");
		return EnqueueRequestToShowPopup(popupId);
	}
	if (!VerifyPermissionToShowPopups(popupId)) {
		logger->LogError("Popup not loaded: disabled by the game!");
		return Send(
			AnalyticsEvents::LoadPopupDisabledByGame, {{"popup_id", popupId}, {"added_to_waiting_queue", "true"}});
	}
	if (!CheckPopupDownload(popupId)) {
		logger->LogDebug("Popup data not downloaded yet!");
		return WaitForDownload(popupId);
	}
	logger->LogDebug("Popup data downloaded!");
	LoadPopupController(popupId);
}

void Scheduler::LoadPopupController(const std::string& popupId) {
	logger->LogDebug("Loading popup " + popupId);
	const auto data = resourcesManager->GetPopupDataById(popupId);
	if (!data) {
		logger->LogError("PopupScheduler:LoadPopup - popup data not found: " + popupId + " !");
		return FailToLoad(popupId, ShowPopupErrors::IdInvalid);
	}
	if (data->category() != Popup::PopupCategoryAnnouncements && !gameHandler) {
		logger->LogError(
			"configuration error: you should pass a popup game handler to PTConfig if the popup is an offer "
			"and not a simple announcement.");
		return FailToLoad(popupId, ShowPopupErrors::NullPopupGameHandler);
	}
	logger->LogDebug("Creating controller for popup " + popupId);
	const auto controller = data->CreateController({webView, resourcesManager, true, config, offersManager, logger});
	if (!controller) {
		FailToLoad(popupId, ShowPopupErrors::FailedToCreatePopupController);
		return ReportError(popupId, ShowPopupErrors::FailedToCreatePopupController);
	}
	controller->SetDelayToClose(CloseDelayMilliseconds);
	controller->SetDelayToCloseAfterCTA(CloseDelayMilliseconds);
	if (!controller->isAlreadyInitialized()) Subscribe(*controller, popupId);
	currentController = controller;
	currentPopupId = popupId;
	onPopupLoadStarted.Set(popupId);
	controller->Load();
}

void Scheduler::Subscribe(IPopupController& controller, const std::string& popupId) {
	// A released controller may still execute delayed steps. Except for the action requested by its page, these are
	// ignored.
	const auto whileInUse = [&](auto handler) {
		return [this, popupId, handler, self = &controller](const auto&... values)
			requires std::is_invocable_v<decltype(handler), Scheduler*, std::string, decltype(values)...>
		{
			if (resourcesManager->GetPopupDataById(popupId)->controller().get() == self)
				(this->*handler)(popupId, values...);
		};
	};
	controller.onShow().Bind(this, whileInUse(&Scheduler::OnPopupWasShown));
	controller.onHide().Bind(this, whileInUse(&Scheduler::OnPopupWasClosed));
	controller.onError().Bind(this, whileInUse(&Scheduler::OnPopupFailed));
	controller.onLoad().Bind(this, whileInUse(&Scheduler::OnPopupLoaded));
	controller.onRequestedToBeProcessed().Bind(this, whileInUse(&Scheduler::OnRequestedAgain));
	controller.onProcessHalted().Bind(this, whileInUse(&Scheduler::OnProcessHalted));
	controller.onExecuteAction().Bind(this, [this, popupId](const PopupAction& action) {
		if (cancellation.isCancelled()) return;
		if (gameHandler) gameHandler->ExecutePopupClickAction(action);
		onPopupClicked.Set(popupId);
	});
}

// Controller events

void Scheduler::OnPopupLoaded(const std::string& popupId) {
	logger->LogDebug("popup loaded: " + popupId);
	Send(AnalyticsEvents::LoadPopupSuccess, {{"popup_id", popupId}});
	ShowPopup(popupId);
	// A popup that was rejected in the end must release the view.
	if (popupId == currentPopupId && !currentController->wasShown()) GiveUp(popupId, ShowPopupErrors::PageFailedToLoad);
}

void Scheduler::OnPopupWasShown(const std::string& popupId) {
	std::erase_if(waiting, [&](const WaitingPopup& each) { return each.id == popupId; });
	onPopupEnded.Set({popupId, {}, true}); // first, since the game's handlers of the next one may throw
	onShowSuccess.Set({popupId, resourcesManager->GetPopupDataById(popupId)->offers});
	logger->LogDebug("PopupScheduler:OnPopupWasShown - " + popupId);
}

void Scheduler::OnPopupWasClosed(const std::string& popupId) {
	logger->LogDebug("PopupScheduler:OnPopupWasClosed - " + popupId);
	Release(popupId);
	DequeueNextPopup(popupId);
}

void Scheduler::OnPopupFailed(const std::string& popupId, const std::string& reason) {
	logger->LogError("Error when showing popup " + popupId + ", " + reason);
	SendShowFailed(popupId, reason, false);
	OnPopupWasClosed(popupId);
	ReportError(popupId, reason);
	ReportDrop(popupId, reason);
}

// Keeps the popup's controller, since it remembers that the offer was validated.
void Scheduler::OnProcessHalted(const std::string& popupId) {
	logger->LogDebug("popup process halted: " + popupId);
	if (popupId == currentPopupId) {
		currentPopupId.clear();
		std::exchange(currentController, nullptr)->Dispose();
	}
	DequeueNextPopup();
}

void Scheduler::OnRequestedAgain(const std::string& popupId) {
	After(NextPopupDelayMilliseconds, [this, popupId] {
		logger->LogDebug("request popup again: " + popupId);
		ScheduleRequestToShowPopup(popupId);
	});
}

void Scheduler::GiveUp(std::string popupId, const char* reason) {
	Release(popupId);
	webView->Dispose();
	ReportDrop(popupId, reason);
}

void Scheduler::Release(std::string popupId) {
	const auto data = resourcesManager->GetPopupDataById(popupId);
	if (data->controller()) data->controller()->Dispose();
	data->ResetController();
	if (popupId != currentPopupId) return;
	currentController.reset();
	currentPopupId.clear();
}

bool Scheduler::isBusy() const { return currentController || webView->IsLoading() || webView->IsVisible(); }

// If the game's handler throws, popups wait.
bool Scheduler::MayGameShowPopups() const {
	bool mayShow = !gameHandler;
	if (gameHandler) Log::Guard("MayGameShowPopups", [&] { mayShow = gameHandler->MayGameShowPopups(); });
	return mayShow;
}

void Scheduler::After(std::int32_t milliseconds, std::function<void()> step) {
	config->threading->DispatchAfter(milliseconds, WhileAlive(this, std::move(step)), {}, cancellation.token());
}

// Monitoring

void Scheduler::Send(const char* eventName, AnalyticsParameters parameters) const {
	AnalyticsEvents::SendEvent(eventName, *config->threading, std::move(parameters));
}

void Scheduler::SendShowFailed(const std::string& popupId, const std::string& reason, bool isQueued,
	const std::optional<std::string>& impression) const {
	AnalyticsParameters parameters{{"reason", reason}, {"popup_id", popupId}, {"reload_triggered", "false"},
		{"added_to_waiting_queue", FlagText(isQueued)}};
	if (impression) parameters.Set("impression", *impression);
	Send(AnalyticsEvents::ShowPopupsFailed, std::move(parameters));
}

void Scheduler::SendLoadFailed(const std::string& popupId, const char* reason, bool isQueued) const {
	Send(AnalyticsEvents::LoadPopupFailed,
		{{"reason", reason}, {"popup_id", popupId}, {"added_to_waiting_queue", FlagText(isQueued)}});
}

void Scheduler::Refuse(
	const std::string& popupId, const std::string& reason, const std::optional<std::string>& impression) {
	SendShowFailed(popupId, reason, false, impression);
	ReportError(popupId, reason);
	ReportDrop(popupId, reason);
}

void Scheduler::FailToLoad(const std::string& popupId, const char* reason) {
	SendLoadFailed(popupId, reason, false);
	ReportDrop(popupId, reason);
}

void Scheduler::ReportError(const std::string& popupId, const std::string& reason) {
	if (onPopupShowError.handlerCount() == 0) return;
	onPopupShowError.Set({popupId, reason});
	Send(AnalyticsEvents::ShowPopupsFailedCallbackInvoked, {{"reason", reason}, {"popup_id", popupId}});
}

void Scheduler::ReportDrop(const std::string& popupId, const std::string& reason) {
	// An earlier request for the same popup may still be served.
	if (std::ranges::count(waiting, popupId, &WaitingPopup::id) > 0) return;
	if (currentController && popupId == currentPopupId && !currentController->wasShown()) return;
	const char* obsolete[] = {
		ShowPopupErrors::AlreadyVisible, ShowPopupErrors::OfferNotAvailable, ShowPopupErrors::OfferError};
	// An offer that is yet to start fails with the same error as one that is over.
	const auto data = resourcesManager->GetPopupDataById(popupId);
	const bool isYetToStart = reason == ShowPopupErrors::OfferError && data && !OffersManager::HasStarted(*data);
	onPopupEnded.Set({popupId, reason, !isYetToStart && std::ranges::count(obsolete, reason) > 0});
}

} // namespace velmora::Popups
