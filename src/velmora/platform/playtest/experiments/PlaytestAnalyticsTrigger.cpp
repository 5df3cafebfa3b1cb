#include "velmora/platform/playtest/experiments/PlaytestAnalyticsTrigger.h"

#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/Waits.h"

namespace velmora::Playtests {

std::shared_ptr<PlaytestAnalyticsTrigger> PlaytestAnalyticsTrigger::Create(std::shared_ptr<IAnalytics> analytics) {
	const auto trigger = Make<PlaytestAnalyticsTrigger>(analytics);
	analytics->AddLogger(trigger);
	return trigger;
}

void PlaytestAnalyticsTrigger::Dispose() {
	if (const auto service = analytics.lock()) service->RemoveLogger(SharedFrom(this));
	experiments.clear();
}

void PlaytestAnalyticsTrigger::AddExperiments(const std::vector<RawActiveExperiment>& activeExperiments) {
	experiments.clear();
	for (const RawActiveExperiment& each : activeExperiments) {
		if (Files::IsPlainName(each.id) && (!each.recordingId || Files::IsPlainName(*each.recordingId)))
			experiments.push_back(each);
	}
}

bool PlaytestAnalyticsTrigger::EvaluateParameters(const RuleParameters& rule, const AnalyticsParameters& parameters) {
	if (!rule) return true;
	for (const auto& [name, wanted] : *rule) {
		const std::string* value = parameters.Find(name);
		if (!value || *value != wanted) return false;
	}
	return true;
}

void PlaytestAnalyticsTrigger::LogEvent(const std::string& eventId, const AnalyticsParameters& parameters, bool) {
	const auto matches = [&](const EventRules& rules) {
		const RuleParameters* rule = rules.Find(eventId);
		return rule && EvaluateParameters(*rule, parameters);
	};
	if (ongoingExperiment.empty()) {
		const auto first = std::ranges::find_if(experiments, matches, &RawActiveExperiment::triggers);
		if (first != experiments.end() && !isStarting) TriggerExperiment({*first, eventId}).Forget();
		return;
	}
	// If several experiments have the same id, the rules of all of them apply.
	const auto ends = [&](EventRules RawActiveExperiment::* rules) {
		return std::ranges::any_of(
			experiments, [&](const auto& each) { return each.id == ongoingExperiment && matches(each.*rules); });
	};
	if (ends(&RawActiveExperiment::aborters)) End(&onAborted_, eventId).Forget();
	if (ends(&RawActiveExperiment::stoppers)) End(&onStopped_, eventId).Forget();
}

Task<> PlaytestAnalyticsTrigger::TriggerExperiment(TriggeredExperiment match) {
	// Set immediately, so that another event in this frame does not start a second recording.
	ongoingExperiment = match.experiment.id;
	isStarting = true;
	co_await NextFrame();
	isStarting = false;
	onTriggered_.Set(std::move(match));
}

Task<> PlaytestAnalyticsTrigger::End(BindableEvent<std::string>* outcome, std::string eventName) {
	co_await NextFrame();
	ClearOngoingExperiment();
	outcome->Set(std::move(eventName));
}

} // namespace velmora::Playtests
