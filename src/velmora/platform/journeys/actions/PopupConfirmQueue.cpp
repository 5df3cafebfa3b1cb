#include "velmora/platform/journeys/actions/PopupConfirmQueue.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/journeys/AnalyticsEvents.h"

#include <algorithm>

namespace velmora::PlayerJourney {

PopupConfirmQueue::PopupConfirmQueue(FileManager<ConfirmActionFile> file, std::shared_ptr<PlayerJourneyApi> api,
	std::shared_ptr<IAnalytics> analytics, std::shared_ptr<IPlatformLogger> logger, double retryDelayInSeconds)
	: file(std::move(file)),
	  api(std::move(api)),
	  analytics(std::move(analytics)),
	  logger(std::move(logger)),
	  retryDelayInSeconds(retryDelayInSeconds) {}

void PopupConfirmQueue::Start() {
	const std::vector<PopupAction> stored = file.LoadFile().confirmQueue;
	waiting.assign(stored.begin(), stored.end());
	ConfirmNextPopupAction();
	analytics->SendEvent(AnalyticsEvents::PopupLoadCacheConfirm, {{"cache-queue", "Queue<PopupAction>"}});
}

bool PopupConfirmQueue::Contains(const PopupAction& action) const { return std::ranges::count(waiting, action) > 0; }

void PopupConfirmQueue::Confirm(const PopupAction& action) {
	Enqueue(action);
	ConfirmNextPopupAction();
}

void PopupConfirmQueue::Enqueue(const PopupAction& action) {
	if (Contains(action)) {
		logger->LogInfo("popup already on the confirm action queue");
		return analytics->SendEvent(AnalyticsEvents::PopupConfirmActionAlreadyQueued, action.ToParameters());
	}
	waiting.push_back(action);
	Save();
	logger->LogInfo("enqueuing action to confirm " + action.ToText());
	analytics->SendEvent(AnalyticsEvents::PopupEnqueueActionToConfirm, action.ToParameters());
}

void PopupConfirmQueue::ConfirmNextPopupAction() {
	if (waiting.empty()) return logger->LogInfo("no popup actions to confirm.");

	const PopupAction action = waiting.front();
	waiting.pop_front();
	inFlight.push_back(action);
	api->ConfirmActionById(action.id, WhileAlive(this, [this, action] { OnConfirmed(action); }),
		WhileAlive(this, [this, action](const ApiError& error) { OnConfirmFailed(action, error); }));
}

Task<> PopupConfirmQueue::ConfirmNextAfterDelay() {
	co_await Delay(retryDelayInSeconds, lifetime.token());
	ConfirmNextPopupAction();
}

void PopupConfirmQueue::OnConfirmed(const PopupAction& action) {
	Settle(action);
	logger->LogInfo("Popup Id: " + action.popupId + " Action id: " + action.id + " confirmed with success");
	analytics->SendEvent(AnalyticsEvents::ActionConfirmedRequestSuccess, {{"action-id", action.id}});
	ConfirmNextAfterDelay().Forget();
}

void PopupConfirmQueue::OnConfirmFailed(const PopupAction& action, const ApiError& error) {
	analytics->SendEvent(AnalyticsEvents::ActionConfirmedRequestFailed, {{"action-id", action.id}});
	if (error.isServerError()) {
		Enqueue(action);
	} else {
		logger->LogWarning("error to confirm action actionId: {0} popupId: {1}\n    StatusCode:{2} Description:{3}", {},
			{action.id, action.popupId, error.errorCode, error.errorMessage});
	}
	Settle(action);
	// Also after one that is dropped, since others may wait behind it.
	ConfirmNextAfterDelay().Forget();
}

void PopupConfirmQueue::Settle(const PopupAction& action) {
	std::erase(inFlight, action);
	Save();
}

void PopupConfirmQueue::Save() const {
	ConfirmActionFile unconfirmed{inFlight};
	for (const PopupAction& action : waiting) {
		if (std::ranges::count(inFlight, action) == 0) unconfirmed.confirmQueue.push_back(action);
	}
	file.SaveFile(unconfirmed);
}

} // namespace velmora::PlayerJourney
