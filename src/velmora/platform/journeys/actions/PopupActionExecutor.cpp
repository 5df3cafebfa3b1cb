#include "velmora/platform/journeys/actions/PopupActionExecutor.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/journeys/AnalyticsEvents.h"

#include <algorithm>

namespace velmora::PlayerJourney {

namespace {

struct PopupPayload {
	std::string id;

	void List(Members& m) { m("id", id); }
};

} // namespace

PopupActionExecutor::PopupActionExecutor(std::shared_ptr<IPopupsInternal> popups, IPlatformLogger& logger,
	const std::shared_ptr<IFileSystem>& fileSystem, std::shared_ptr<PlayerJourneyApi> api,
	std::shared_ptr<IAnalytics> analytics, const std::string& fileDirectory, const PlayerJourneyOptions& options)
	: popups(std::move(popups)),
	  logger(logger.Extend()->WithPrefix("[PopupActionExecutor]")),
	  analytics(std::move(analytics)),
	  retryDelayInSeconds(std::max(options.popupRetryTimeoutInSeconds, 0)),
	  confirmQueue(Make<PopupConfirmQueue>(FileManager<ConfirmActionFile>(fileSystem,
											   Files::Join(fileDirectory, PopupConfirmQueue::FileName), this->logger),
		  std::move(api), this->analytics, this->logger, retryDelayInSeconds)),
	  executedActions({fileSystem, Files::Join(fileDirectory, ExecutedActions::FileName), this->logger},
		  options.actionsCachingWindowInDays) {
	confirmQueue->Start();
	this->analytics->SendEvent(AnalyticsEvents::PopupActionsExecutedListLoaded);
	disposables.Add({confirmQueue, this->popups->onPopupDelivered().Bind(this, &PopupActionExecutor::OnPopupDelivered),
		this->popups->onPopupDropped().Bind(this, &PopupActionExecutor::OnPopupDropped),
		this->popups->onPopupDownloaded().Bind(this, &PopupActionExecutor::OnPopupDownloaded)});
}

void PopupActionExecutor::Dispose() {
	lifetime.Cancel();
	executedActions.Save(); // drops the entries that had expired at the start
	disposables.Dispose();
}

void PopupActionExecutor::Execute(const PlayerJourneyAction& action) {
	if (const auto converted = Convert(action)) return Execute(*converted);
	logger->LogError("parameter is not valid");
	analytics->SendEvent(AnalyticsEvents::PopupIdNullOrEmpty);
}

std::optional<PopupAction> PopupActionExecutor::Convert(const PlayerJourneyAction& action) const {
	if (action.actionId.empty()) return Reject("the action id is null");

	logger->LogDebug("[Convert] Processing action - ActionType: {0}, ActionId: {1}, Payload: {2}", {},
		{action.actionType, action.actionId, action.payload});
	std::string popupId;
	try {
		popupId = FromJson<PopupPayload>(action.payload).id;
	} catch (const JsonException& failure) {
		return Reject(failure.message(),
			"Error to convert payload to popup format: " + failure.message() + ", Payload: " + action.payload);
	}
	logger->LogDebug("[Convert] Deserialized popup - Id: " + popupId);
	if (popupId.empty()) {
		logger->LogError("[Convert] PopupId is null or empty after deserialization - ActionType: {0}, Payload: {1}", {},
			{action.actionType, action.payload});
		return Reject("json is null or empty");
	}
	logger->LogDebug("[Convert] Created PopupAction - PopupId: " + popupId + ", Id: " + action.actionId);
	analytics->SendEvent(AnalyticsEvents::PopupConvertActionSuccess);
	return PopupAction{
		.popupId = popupId, .id = action.actionId, .execute = action.execute, .actionType = action.actionType};
}

std::nullopt_t PopupActionExecutor::Reject(const std::string& error, const std::string& logText) const {
	logger->LogError(logText.empty() ? error : logText);
	analytics->SendEvent(
		AnalyticsEvents::ActionConversionError, {{"action-executor", "popup-action-executor"}, {"error", error}});
	return std::nullopt;
}

void PopupActionExecutor::Execute(const PopupAction& action) {
	logger->LogDebug(
		"[Execute] Received action - Type: PopupAction, PopupId: {0}, Id: {1}", {}, {action.popupId, action.id});
	if (confirmQueue->Contains(action)) {
		logger->LogWarning("Popup already on confirm queue");
		return analytics->SendEvent(AnalyticsEvents::PopupOnConfirmQueue);
	}
	if (executedActions.Contains(action.id)) {
		logger->LogError("Popup Action id: " + action.id + " already executed");
		analytics->SendEvent(AnalyticsEvents::PopupActionAlreadyExecuted);
		return confirmQueue->Confirm(action);
	}
	if (!action.execute) {
		logger->LogWarning("Popup not in execute state");
		return analytics->SendEvent(AnalyticsEvents::PopupNotInExecuteState);
	}
	// The service repeats the action with each state until it is confirmed.
	if (std::ranges::count(knownActions, action) > 0)
		return logger->LogInfo("popup is yet to be shown, " + action.ToText());
	std::erase(missingPopups, action);
	if (std::ranges::count(showQueue, action) == 0) {
		showQueue.push_back(action);
		logger->LogInfo("enqueuing action " + action.ToText());
		analytics->SendEvent(AnalyticsEvents::PopupEnqueueActionToShow, action.ToParameters());
	}
	ShowNextPopup();
}

void PopupActionExecutor::ShowNextPopup() {
	if (showQueue.empty()) {
		analytics->SendEvent(AnalyticsEvents::PopupQueueEmpty);
		return logger->LogInfo("Queue is empty");
	}
	const PopupAction action = showQueue.front();
	showQueue.pop_front();
	logger->LogInfo("Show popup id: " + action.popupId);
	const auto showIfCached = [this, action](const IPopups::PopupsById& cache) {
		if (const Popups::Popup* popup = cache.Find(action.popupId)) return Show(action, *popup);
		logger->LogWarning("Popup id: " + action.popupId +
			" is not shown until it is downloaded. Only popups that a rule of the remote actions names are.");
		missingPopups.push_back(action);
	};
	popups->GetCache(
		WhileAlive(this, showIfCached), WhileAlive(this, [this](const PlatformError& error) { OnCacheFailed(error); }));
}

// At a start, the journeys' state usually arrives before the popups.
void PopupActionExecutor::OnPopupDownloaded() {
	const auto actions = std::exchange(missingPopups, {});
	showQueue.insert(showQueue.end(), actions.begin(), actions.end());
	for (std::size_t i = 0; i < actions.size(); ++i) ShowNextPopup();
}

Task<> PopupActionExecutor::ShowNextAfterDelay() {
	co_await Delay(retryDelayInSeconds, lifetime.token());
	ShowNextPopup();
}

void PopupActionExecutor::OnCacheFailed(const PlatformError& error) {
	logger->LogError("Failed to get popup to show", {{"error", error.errorMessage}});
	if (!ApiError{error}.isServerError()) ShowNextAfterDelay().Forget();
}

void PopupActionExecutor::Show(const PopupAction& action, const Popups::Popup& popup) {
	knownActions.push_back(action);
	popups->TryShowingPopup(popup,
		WhileAlive(this, [this, action](const std::optional<PlatformError>& error) { OnShowResult(action, error); }));
}

void PopupActionExecutor::OnShowResult(const PopupAction& action, const std::optional<PlatformError>& error) {
	if (error) {
		logger->LogError("Failed to show popup", {{"popup_id", action.popupId}, {"error", error->errorMessage}});
		if (std::erase(knownActions, action) > 0) OnShowError(action, error->errorMessage);
	} else {
		analytics->SendEvent(AnalyticsEvents::PopupIdSendToPopupTool, action.ToParameters());
	}
	ShowNextAfterDelay().Forget();
}

void PopupActionExecutor::OnPopupDelivered(const std::string& popupId) {
	logger->LogDebug("PopupDelivered event received for popupId:" + popupId);
	while (const auto action = TakeKnownAction(popupId)) OnShown(*action);
}

void PopupActionExecutor::OnPopupDropped(const Popups::DroppedPopup& popup) {
	while (const auto action = TakeKnownAction(popup.popupId)) {
		if (popup.isObsolete)
			OnShown(*action); // otherwise the journey would stand still for good
		else
			OnShowError(*action, popup.reason);
	}
}

void PopupActionExecutor::OnShown(const PopupAction& action) {
	if (executedActions.Contains(action.id)) return;

	logger->LogInfo("popup show success action " + action.ToText());
	analytics->SendEvent(AnalyticsEvents::ActionExecuted, {{"action-id", action.id}});
	executedActions.Add(action.id);
	confirmQueue->Confirm(action);
}

void PopupActionExecutor::OnShowError(const PopupAction& action, const std::string& reason) const {
	logger->LogError("popup show error action " + action.ToText());
	analytics->SendEvent(AnalyticsEvents::ActionExecutionFailed,
		{{"action-id", action.id}, {"popup-id", action.popupId}, {"reason", reason}});
	analytics->SendEvent(AnalyticsEvents::PopupCantRetry, {{"popup-id", action.popupId}, {"error", reason}});
}

std::optional<PopupAction> PopupActionExecutor::TakeKnownAction(const std::string& popupId) {
	const auto found = std::ranges::find(knownActions, popupId, &PopupAction::popupId);
	if (found == knownActions.end()) return {};
	PopupAction action = std::move(*found);
	knownActions.erase(found);
	return action;
}

} // namespace velmora::PlayerJourney
