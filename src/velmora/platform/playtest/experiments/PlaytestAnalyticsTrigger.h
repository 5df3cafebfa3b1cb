#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/playtest/experiments/RawRecords.h"

namespace velmora::Playtests {

struct TriggeredExperiment {
	RawActiveExperiment experiment;
	std::string eventName;
};

// Starts, stops and aborts recordings by matching analytics events against the rules of the experiments. While idle,
// only start rules apply; otherwise the abort and stop rules of the current experiment. Matches are reported at the
// next update point and not inside SendEvent.
class PlaytestAnalyticsTrigger : public Owned, public IAnalyticsLogger, public IDisposable {
public:
	// Subscribes to analytics events until it is disposed.
	static std::shared_ptr<PlaytestAnalyticsTrigger> Create(std::shared_ptr<IAnalytics> analytics);
	explicit PlaytestAnalyticsTrigger(const std::shared_ptr<IAnalytics>& analytics) : analytics(analytics) {}
	void Dispose() override;

	IEventBinder<TriggeredExperiment>& onTriggered() { return onTriggered_; }
	// The value is the name of the matching analytics event.
	IEventBinder<std::string>& onAborted() { return onAborted_; }
	IEventBinder<std::string>& onStopped() { return onStopped_; }

	// Replaces all rules. Skips experiments whose ids are no valid folder names.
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

} // namespace velmora::Playtests
