#include "velmora/platform/journeys/actions/ActionExecutorManager.h"

#include "velmora/platform/journeys/AnalyticsEvents.h"

namespace velmora::PlayerJourney {

ActionExecutorManager::ActionExecutorManager(
	IPlatformLogger& logger, std::shared_ptr<IAnalytics> analytics, Executors executors)
	: logger(logger.Extend()->WithPrefix("[ActionExecutorManager]")),
	  analytics(std::move(analytics)),
	  executors(std::move(executors)) {}

void ActionExecutorManager::Dispose() {
	isDisposed = true;
	for (const auto& [type, executor] : executors) {
		if (executor) executor->Dispose();
	}
	actionTriggered.Dispose();
}

void ActionExecutorManager::Execute(const std::vector<PlayerJourneyAction>& actions) {
	for (const PlayerJourneyAction& action : actions) {
		// A handler may dispose the platform between two actions.
		if (action.execute && !isDisposed) Dispatch(action);
	}
}

void ActionExecutorManager::Dispatch(const PlayerJourneyAction& action) {
	const std::string& type = action.actionType;
	logger->LogDebug("[ActionExecutorManager.Execute] Processing action - ActionType: {0}, ActionId: {1}, Payload: {2}",
		{}, {type, action.actionId, action.payload});
	if (type.empty()) {
		logger->LogError("Action type cannot be null");
		return analytics->SendEvent(AnalyticsEvents::ActionTypeNull);
	}
	const auto* executor = executors.Find(type);
	if (!executor || !*executor) {
		logger->LogInfo("Action type: " + type + " not available");
		return analytics->SendEvent(
			executor ? AnalyticsEvents::ActionExecutorNull : AnalyticsEvents::ActionTypeNotAvailable,
			{{"action-type", type}});
	}
	if (action.payload.empty()) {
		logger->LogInfo("Action payload is null");
		return analytics->SendEvent(AnalyticsEvents::ActionPayloadNull, {{"action-type", type}});
	}
	logger->LogDebug("[ActionExecutorManager.Execute] Executing entity");
	if ((*executor)->Execute(action)) actionTriggered.Set(action);
}

} // namespace velmora::PlayerJourney
