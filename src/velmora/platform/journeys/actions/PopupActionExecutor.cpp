#include "velmora/platform/journeys/actions/PopupActionExecutor.h"

#include "velmora/base/records/Record.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/journeys/AnalyticsEvents.h"
#include "velmora/platform/popups/PopupRequest.h"

#include <algorithm>

namespace velmora::PlayerJourney {

namespace {

struct PopupPayload {
	std::string id;

	void List(Members& m) { m("id", id); }
};

} // namespace

PopupActionExecutor::PopupActionExecutor(std::shared_ptr<IPopupsInternal> popups, IPlatformLogger& logger,
	std::shared_ptr<IAnalytics> analytics, std::shared_ptr<ExecutedActions> executedActions, double retryDelayInSeconds)
	: popups(std::move(popups)),
	  logger(logger.Extend()->WithPrefix("[PopupActionExecutor]")),
	  analytics(std::move(analytics)),
	  executedActions(std::move(executedActions)),
	  retryDelayInSeconds(retryDelayInSeconds) {}

bool PopupActionExecutor::Execute(const PlayerJourneyAction& action) {
	if (const auto converted = Convert(action)) {
		Execute(*converted);
	} else {
		logger->LogError("parameter is not valid");
		analytics->SendEvent(AnalyticsEvents::PopupIdNullOrEmpty);
	}
	return true;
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
	if (executedActions->ConfirmAgain(action)) return;
	if (!action.execute) {
		logger->LogWarning("Popup not in execute state");
		return analytics->SendEvent(AnalyticsEvents::PopupNotInExecuteState);
	}
	// The service repeats the action with each state until it is confirmed.
	if (std::ranges::count(pendingActions, action) > 0)
		return logger->LogInfo("popup is yet to be shown, " + action.ToText());
	logger->LogInfo("enqueuing action " + action.ToText());
	analytics->SendEvent(AnalyticsEvents::PopupEnqueueActionToShow, action.ToParameters());
	ShowAndRest(action).Forget();
}

// The event may be one of the service's triggers, whose response offers all failed popups again. So it is sent after a
// rest, and once for all of them. Otherwise, two failing popups would double the requests each time.
Task<> PopupActionExecutor::ShowAndRest(PopupAction action) {
	co_await Show(action);
	if (std::exchange(isResting, true)) co_return;
	co_await Delay(retryDelayInSeconds, lifetime.token());
	isResting = false;
	if (pendingActions.empty()) analytics->SendEvent(AnalyticsEvents::PopupQueueEmpty);
}

Task<> PopupActionExecutor::Show(PopupAction action) {
	pendingActions.push_back(action);
	const ScopeExit end([&] { std::erase(pendingActions, action); });
	co_await Popups::WaitForDownload(popups, action.popupId, logger, lifetime.token());
	logger->LogInfo("Show popup id: " + action.popupId);
	analytics->SendEvent(AnalyticsEvents::PopupIdSendToPopupTool, action.ToParameters());
	const Popups::PopupEnd shown = co_await Popups::RequestPopup(popups, action.popupId, lifetime.token());
	// An obsolete one counts as shown. Otherwise the journey would stand still for good.
	if (shown.isDone)
		OnShown(action);
	else
		OnShowError(action, shown.reason);
}

void PopupActionExecutor::OnShown(const PopupAction& action) const {
	logger->LogInfo("popup show success action " + action.ToText());
	executedActions->AddAndConfirm(action);
	analytics->SendEvent(AnalyticsEvents::ActionExecuted, {{"action-id", action.id}});
}

void PopupActionExecutor::OnShowError(const PopupAction& action, const std::string& reason) const {
	logger->LogError("popup show error action " + action.ToText());
	analytics->SendEvent(AnalyticsEvents::ActionExecutionFailed,
		{{"action-id", action.id}, {"popup-id", action.popupId}, {"reason", reason}});
	analytics->SendEvent(AnalyticsEvents::PopupCantRetry, {{"popup-id", action.popupId}, {"error", reason}});
}

} // namespace velmora::PlayerJourney
