#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/platform/popups/IPopupTool.h"
#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/records/AnalyticsConfig.h"
#include "velmora/platform/popups/rules/RulesApi.h"
#include "velmora/platform/popups/rules/criteria/CriteriaCalculator.h"

namespace velmora {
class IPlatformApplicationEvents;
}

namespace velmora::Popups {

struct RemoteActionsOptions {
	std::string url; // address of the rules service
	std::string tenantId;
	std::string bundleId;
	std::string counterFolder;
	std::shared_ptr<ILiveOpsCriteriaFieldFetcher> customFieldFetcher;
	// Called each time new rules were installed.
	Callback<> setupFinished = {};
	// Sends additional analytics events: why a popup action had no effect, and the counters when they are saved.
	bool enableDebugMode = false;
};

// Shows popups in response to analytics events, according to rules defined on a server. The rules are fetched every ten
// minutes; if that fails, the previous ones stay active. The popups used in rules are downloaded in advance. Triggers
// and shown popups are counted, so that criteria can refer to them. Main thread only.
class RemoteActions : public Owned, public IDisposable {
public:
	RemoteActions(std::shared_ptr<const PTConfig> config, const RemoteActionsOptions& options,
		std::shared_ptr<IPopupTool> popupTool, IPlatformApplicationEvents& applicationEvents);

	void EnableApiRequests();
	// Saves at most once every two seconds. Returns whether it saved.
	bool SaveCounters();
	void Dispose() override;
	bool initialized() const { return !isDisposed; }
	bool isNetworkEnabled() const { return isNetworkEnabled_; }

private:
	// The results of a trigger's rules, by rule id.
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
	// The actions to count when a popup is shown, by popup id.
	OrderedMap<std::string, std::vector<std::int32_t>> actionsAwaitingShow;
	DateTime lastSaveCounter;
	bool isNetworkEnabled_ = false;
	bool isEvaluating = false;
	bool isDisposed = false;
};

} // namespace velmora::Popups
