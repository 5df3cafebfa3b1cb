#pragma once

#include "velmora/platform/journeys/PlayerJourneyApi.h"
#include "velmora/platform/journeys/StateManager.h"
#include "velmora/platform/journeys/triggers/TriggerListener.h"

namespace velmora::PlayerJourney {

// Sends analytics events that are triggers of a journey to the server for evaluation, and applies the returned state.
// Several evaluations can run at once; failed ones are not retried.
class AnalyticsEventsProcessor : public Owned, public IDisposable {
public:
	AnalyticsEventsProcessor(IPlatformLogger& logger, std::shared_ptr<IAnalytics> analytics,
		std::shared_ptr<PlayerJourneyApi> api, std::shared_ptr<StateManager> stateManager);
	// Subscribes to analytics events and new states.
	void Initialize();
	void Dispose() override;

private:
	void SyncComplete(const PlayerJourneys& state);
	void HandleTrigger(const TriggerEvent& event);
	void HandleEvaluateSuccess(const PlayerJourneys& state);
	void HandleEvaluateFailed(const ApiError& error);

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAnalytics> analytics;
	const std::shared_ptr<PlayerJourneyApi> api;
	const std::shared_ptr<StateManager> stateManager;
	std::shared_ptr<TriggerListener> listener;
	std::vector<std::string> triggers;
};

} // namespace velmora::PlayerJourney
