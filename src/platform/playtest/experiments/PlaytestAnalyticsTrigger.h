#pragma once

#include "base/events/BindableEvent.h"
#include "engine/tasks/Task.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/playtest/experiments/RawRecords.h"

namespace Velmora::Playtests {

struct TriggeredExperiment {
	RawActiveExperiment experiment;
	std::string eventName;
};

// Decides when a recording starts, stops and aborts, by comparing every analytics event with the experiments' rules:
// while idle with all start rules, else with the abort and stop rules of the ongoing experiment. A match is reported at
// the next update point, so that no recording begins or ends inside somebody's SendEvent.
class PlaytestAnalyticsTrigger : public Owned, public IAnalyticsLogger, public IDisposable {
public:
	// Listens to the analytics until it is disposed.
	static std::shared_ptr<PlaytestAnalyticsTrigger> Create(std::shared_ptr<IAnalytics> analytics);
	explicit PlaytestAnalyticsTrigger(const std::shared_ptr<IAnalytics>& analytics) : analytics(analytics) {}
	void Dispose() override;

	IEventBinder<TriggeredExperiment>& onTriggered() { return onTriggered_; }
	// Both carry the name of the event that matched.
	IEventBinder<std::string>& onAborted() { return onAborted_; }
	IEventBinder<std::string>& onStopped() { return onStopped_; }

	// Replaces all rules. Ids become folder names, so an experiment whose ids are no plain names is skipped.
	void AddExperiments(const std::vector<RawActiveExperiment>& activeExperiments);
	void SetOngoingExperiment(std::string id) { ongoingExperiment = std::move(id); }
	void ClearOngoingExperiment() { ongoingExperiment.clear(); }

	void LogEvent(const std::string& eventId, const AnalyticsParameters& parameters, bool oneTime) override;
	static bool EvaluateParameters(const RuleParameters& rule, const AnalyticsParameters& parameters);

private:
	Task<> TriggerExperiment(TriggeredExperiment match);
	Task<> End(BindableEvent<std::string>* outcome, std::string eventName);

	const std::weak_ptr<IAnalytics> analytics;
	std::vector<RawActiveExperiment> experiments;
	std::string ongoingExperiment; // empty while idle
	bool isStarting = false;
	BindableEvent<TriggeredExperiment> onTriggered_{true};
	BindableEvent<std::string> onAborted_{true};
	BindableEvent<std::string> onStopped_{true};
};

} // namespace Velmora::Playtests
