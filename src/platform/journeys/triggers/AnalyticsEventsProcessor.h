#pragma once

#include "platform/journeys/PlayerJourneyApi.h"
#include "platform/journeys/StateManager.h"
#include "platform/journeys/triggers/TriggerListener.h"

namespace Velmora::PlayerJourney {

// Sends each analytics event that the current state names to the server, which alone knows the steps' conditions, and
// applies the response as the new state. Evaluations run side by side; a failed one is not repeated.
class AnalyticsEventsProcessor : public Owned, public IDisposable {
public:
	AnalyticsEventsProcessor(IPlatformLogger& logger, std::shared_ptr<IAnalytics> analytics,
		std::shared_ptr<PlayerJourneyApi> api, std::shared_ptr<StateManager> stateManager);
	// Begins to listen to analytics and to new states.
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

} // namespace Velmora::PlayerJourney
