/*
 * Watches analytics events and asks the server to evaluate those named in the current trigger
 * list. A successful reply goes to the StateManager, whose onSync event supplies the next trigger
 * list through SyncComplete. Until a first list has arrived, no event matches and nothing is sent.
 */
#include "velmora/platform/journeys/triggers/AnalyticsEventsProcessor.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/journeys/AnalyticsEvents.h"

#include <algorithm>

namespace velmora::PlayerJourney {

AnalyticsEventsProcessor::AnalyticsEventsProcessor(IPlatformLogger& logger, std::shared_ptr<IAnalytics> analytics,
	std::shared_ptr<PlayerJourneyApi> api, std::shared_ptr<StateManager> stateManager)
	: logger(logger.Extend()->WithPrefix("[AnalyticsEventsProcessor]")),
	  analytics(std::move(analytics)),
	  api(std::move(api)),
	  stateManager(std::move(stateManager)) {}

void AnalyticsEventsProcessor::Initialize() {
	// The listener is kept so that Dispose can remove this same object.
	listener = std::make_shared<TriggerListener>(WhileAlive(this, [this](const auto& event) { HandleTrigger(event); }));
	analytics->AddLogger(listener);
	stateManager->onSync().Bind(this, &AnalyticsEventsProcessor::SyncComplete);
}

void AnalyticsEventsProcessor::Dispose() {
	analytics->RemoveLogger(listener);
	// An event may already be posted to the main thread when the listener is removed. With an
	// empty list it matches nothing and sends no request.
	triggers.clear();
}

void AnalyticsEventsProcessor::SyncComplete(const PlayerJourneys& state) {
	// A missing list keeps the old triggers, while an empty one replaces them and so stops
	// evaluation.
	if (state.events) triggers = *state.events;
	if (!state.events || state.events->empty()) logger->LogWarning("The triggers list is null or empty");
}

void AnalyticsEventsProcessor::HandleTrigger(const TriggerEvent& event) {
	// The name must match exactly. A name listed twice still causes one evaluation.
	if (std::ranges::count(triggers, event.eventName) == 0) return;
	api->Evaluate(event.eventName, event.parameters,
		WhileAlive(this, [this](const PlayerJourneys& state) { HandleEvaluateSuccess(state); }),
		WhileAlive(this, [this](const ApiError& error) { HandleEvaluateFailed(error); }));
}

void AnalyticsEventsProcessor::HandleEvaluateSuccess(const PlayerJourneys& state) {
	analytics->SendEvent(
		AnalyticsEvents::EvaluateRequestSuccess, {{"has-actions-to-execute", state.hasActions() ? "true" : "false"}});
	logger->LogInfo("State updated by evaluate success");
	stateManager->Sync(state);
}

void AnalyticsEventsProcessor::HandleEvaluateFailed(const ApiError& error) {
	logger->LogWarning("Failed to evaluate trigger parameters");
	analytics->SendEvent(AnalyticsEvents::EvaluateRequestFailed, error.ToParameters());
}

} // namespace velmora::PlayerJourney
