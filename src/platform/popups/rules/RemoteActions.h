#pragma once

#include "base/events/Disposables.h"
#include "platform/popups/IPopupTool.h"
#include "platform/popups/PTConfig.h"
#include "platform/popups/records/AnalyticsConfig.h"
#include "platform/popups/rules/RulesApi.h"
#include "platform/popups/rules/criteria/CriteriaCalculator.h"

namespace Velmora {
class IPlatformApplicationEvents;
}

namespace Velmora::Popups {

struct RemoteActionsOptions {
	std::string url; // of the rules service
	std::string tenantId;
	std::string bundleId;
	std::string counterFolder;
	std::shared_ptr<ILiveOpsCriteriaFieldFetcher> customFieldFetcher;
	// Called after each rule set that was installed.
	Callback<> setupFinished = {};
	// Adds events that tell why a popup action did nothing, and what the counters hold when they are saved.
	bool enableDebugMode = false;
};

// Turns the game's analytics events into popups, by rules that are defined on a server. It fetches the rules every ten
// minutes, has their popups downloaded, listens to all events, and counts triggers and shown popups for the criteria.
// A fetch that fails leaves the installed rules in force. Main thread only, like the analytics it listens to.
class RemoteActions : public Owned, public IDisposable {
public:
	RemoteActions(std::shared_ptr<const PTConfig> config, const RemoteActionsOptions& options,
		std::shared_ptr<IPopupTool> popupTool, IPlatformApplicationEvents& applicationEvents);

	void EnableApiRequests();
	// At most once in two seconds; says whether it saved.
	bool SaveCounters();
	void Dispose() override;
	bool initialized() const { return !isDisposed; }
	bool isNetworkEnabled() const { return isNetworkEnabled_; }

private:
	// What became of a trigger's rules, by their numbers.
	struct Evaluation {
		OrderedMap<std::int32_t, AnalyticsConfig::ElegibleRule> eligibleRules;
		OrderedMap<std::int32_t, AnalyticsConfig::ActionExecuted> executedActions;
		bool hasRunExclusiveAction = false;
	};

	void Polling();
	void HandleFetchConfig(const ApiConfig& rules);
	void HandleFetchConfigFailed(const ApiError& error);
	void InstallPopupAction(const ApiConfig::Action& action);
	void UpdatePopupList();
	std::string ListRuleIds() const;

	void HandleTrigger(const std::string& eventName, const AnalyticsParameters& parameters);
	void Evaluate(const ApiConfig::Trigger& trigger, const TriggerEvent& event);
	void RunRule(const ApiConfig::Rule& rule, const ApiConfig::Trigger& trigger, const TriggerEvent& event,
		Evaluation& evaluation);
	bool Matches(const ApiConfig::Rule& rule, const ApiConfig::Trigger& trigger, const TriggerEvent& event);
	void ExecutePopupAction(std::int32_t actionId, std::int32_t ruleId);
	void OnPopupShown(const ShowSuccessArgs& shown);

	void WriteCounters() const;
	void Send(const std::string& eventName, const AnalyticsParameters& parameters = {}) const;

	const std::shared_ptr<const PTConfig> config;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IPopupTool> popupTool;
	const Callback<> setupFinished;
	const bool isDebugMode;
	CounterManager counters;
	const CriteriaCalculator calculator;
	const std::shared_ptr<RulesApi> api;
	std::shared_ptr<IAnalyticsLogger> triggerListener;
	Disposables subscriptions;
	CancellationSource polling;

	OrderedMap<std::string, ApiConfig::Trigger> triggers; // by event name
	OrderedMap<std::int32_t, ApiConfig::Criteria> criteria;
	OrderedMap<std::int32_t, ApiConfig::Action> actions;
	OrderedMap<std::int32_t, std::optional<RemoteActionsPopupAction>> popupActions;
	// The actions to count when a popup is shown, by its id.
	OrderedMap<std::string, std::vector<std::int32_t>> actionsAwaitingShow;
	DateTime lastSaveCounter;
	bool isNetworkEnabled_ = false;
	bool isEvaluating = false;
	bool isDisposed = false;
};

} // namespace Velmora::Popups
