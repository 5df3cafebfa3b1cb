#include "velmora/platform/popups/rules/RemoteActions.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/device/IPlatformApplicationEvents.h"
#include "velmora/platform/popups/monitoring/AnalyticsEventNames.h"
#include "velmora/platform/popups/monitoring/PopupOffersAnalyticsHandler.h"

namespace velmora::Popups {

using namespace AnalyticsEventNames;

namespace {

constexpr std::int32_t CounterStoreTtlMs = 2000;
constexpr std::int32_t TimeToPollGetRulesInSeconds = 600;

// Forwards every analytics event to a callback.
class TriggerListener : public IAnalyticsLogger {
public:
	explicit TriggerListener(Callback<std::string, AnalyticsParameters> onEvent) : onEvent(std::move(onEvent)) {}
	void LogEvent(const std::string& eventId, const AnalyticsParameters& parameters, bool) override {
		onEvent(eventId, parameters);
	}

private:
	const Callback<std::string, AnalyticsParameters> onEvent;
};

// The dashboards expect spaces around the outer colons, which JSON writers do not produce.
template<class T>
std::string ConvertDictionaryToJson(const OrderedMap<std::int32_t, T>& map) {
	std::vector<std::string> entries;
	for (const auto& [key, value] : map) entries.push_back(Format("\"{0}\" : {1}", key, ToJson(value)));
	return "{" + Join(entries, ",") + "}";
}

} // namespace

RemoteActions::RemoteActions(std::shared_ptr<const PTConfig> config, const RemoteActionsOptions& options,
	std::shared_ptr<IPopupTool> popupTool, IPlatformApplicationEvents& applicationEvents)
	: config(config),
	  logger(config->logger),
	  popupTool(popupTool),
	  setupFinished(options.setupFinished),
	  isDebugMode(options.enableDebugMode),
	  counters(options.counterFolder, logger),
	  calculator({options.customFieldFetcher, counters, options.bundleId, logger, config->analyticsHandler},
		  config->analyticsHandler),
	  api(Make<RulesApi>(config, options.url, options.tenantId,
		  WhileAlive(this, [this](const ApiConfig& rules) { HandleFetchConfig(rules); }),
		  WhileAlive(this, [this](const ApiError& error) { HandleFetchConfigFailed(error); }))) {
	Send(InitStartEvent, {{"player_public_id", config->playerId}, {"rc_enabled_rules", ""}});
	if (!options.customFieldFetcher) {
		Send(InitErrorEvent,
			{{"player_public_id", config->playerId}, {"error", "customFieldFetcher shouldn't be null"}});
		throw ArgumentException("[RemoteActions] CustomFieldFetcher shouldn't be null");
	}
	subscriptions.Add({applicationEvents.applicationEnteredBackground().Bind(this, [this] { SaveCounters(); }),
		applicationEvents.applicationEnteredForeground().Bind(this, [this] { SaveCounters(); }),
		popupTool->onShowSuccess().Bind(this, &RemoteActions::OnPopupShown)});
	triggerListener = std::make_shared<TriggerListener>(WhileAlive(
		this, [this](const auto& eventName, const auto& parameters) { HandleTrigger(eventName, parameters); }));
	config->analyticsHandler->AddLogger(triggerListener);
	Polling();
	Send(InitFinishEvent, {{"player_public_id", config->playerId}});
}

void RemoteActions::EnableApiRequests() {
	api->Resume();
	isNetworkEnabled_ = true;
	Send(EnableAPIEvent, {{"player_public_id", config->playerId}});
}

bool RemoteActions::SaveCounters() {
	const DateTime start = DateTime::Now();
	if (start - lastSaveCounter < TimeSpan::FromMilliseconds(CounterStoreTtlMs)) return false;
	WriteCounters();
	lastSaveCounter = DateTime::Now();
	Send(CounterSaveEvent, {{"duration", ToText(lastSaveCounter.unixMilliseconds() - start.unixMilliseconds())}});
	return true;
}

void RemoteActions::Dispose() {
	if (std::exchange(isDisposed, true)) return;
	polling.Cancel();
	api->Pause();
	config->analyticsHandler->RemoveLogger(triggerListener);
	subscriptions.Dispose();
	WriteCounters();
	Send(DisposeEvent, {{"player_public_id", config->playerId}});
}

void RemoteActions::WriteCounters() const {
	counters.Save();
	if (!isDebugMode) return;
	Send(CounterSaveEvent,
		{{"player_public_id", config->playerId}, {"action_counters", counters.storage(CounterKind::Action).ToJson()},
			{"event_counters", counters.storage(CounterKind::Event).ToJson()}});
}

// Installing rules

void RemoteActions::Polling() {
	if (isDisposed) return;
	api->GetRules();
	popupTool->ReloadOffers();
	config->threading->DispatchAfter(
		TimeToPollGetRulesInSeconds * 1000, WhileAlive(this, [this] { Polling(); }), {}, polling.token());
}

void RemoteActions::HandleFetchConfig(const ApiConfig& rules) {
	if (isDisposed) return;
	Send(GetRulesSuccessEvent);
	triggers = {};
	criteria = {};
	actions = {};
	popupActions = {};
	for (const ApiConfig::Trigger& trigger : rules.triggers)
		if (!trigger.eventName.empty()) triggers.Set(trigger.eventName, trigger);
	for (const ApiConfig::Criteria& criterion : rules.criteria) criteria.Set(criterion.id, criterion);
	for (const ApiConfig::Action& action : rules.actions) {
		actions.Set(action.id, action);
		if (action.type == ApiConfig::Action::ActionTypePopup) InstallPopupAction(action);
	}
	Send(GetRulesSuccessEvent, {{"player_public_id", config->playerId}, {"rule_ids", ListRuleIds()}});
	UpdatePopupList();
	Answer(setupFinished);
}

void RemoteActions::InstallPopupAction(const ApiConfig::Action& action) {
	try {
		const auto popupAction = FromJson<std::optional<RemoteActionsPopupAction>>(JsonValue::Parse(action.payload));
		if (!popupActions.TryAdd(action.id, popupAction)) throw ArgumentException("The action is listed twice.");
	} catch (const Exception& failure) {
		logger->LogError("Cannot deserialize popup payload, please check the payload, Message: " + failure.message());
		Send(PopupFailedDeserializationEvent, {{"error", failure.message()}, {"action_id", ToText(action.id)}});
	}
}

void RemoteActions::UpdatePopupList() {
	std::vector<std::string> ids;
	if (!popupActions.empty()) {
		for (const auto& [actionId, popupAction] : popupActions)
			if (popupAction) ids.push_back(popupAction->popupId);
		return popupTool->UpdatePopupList(ids);
	}
	logger->LogWarning("the popup list is null or empty");
	for (const auto& [actionId, action] : actions) ids.push_back(ToText(actionId));
	Send(EmptyPopupList,
		{{"player_public_id", config->playerId}, {"rc_enabled_rules", ""}, {"action_ids", Join(ids, ",")},
			{"rule_ids", ListRuleIds()}});
}

std::string RemoteActions::ListRuleIds() const {
	std::vector<std::string> ids;
	for (const auto& [eventName, trigger] : triggers) {
		if (!trigger.rules) continue;
		for (const ApiConfig::Rule& rule : *trigger.rules) ids.push_back(ToText(rule.id));
	}
	return Join(ids, ",");
}

void RemoteActions::HandleFetchConfigFailed(const ApiError& error) {
	logger->LogWarning("remote-actions failed to get config; will be disabled for this session");
	Send(GetRulesFailedEvent,
		{{"statusCode", ToText(error.statusCode)}, {"error", error.errorMessage},
			{"exception", MessageOfFailure(error.exception)}});
}

// Evaluating events

void RemoteActions::HandleTrigger(const std::string& eventName, const AnalyticsParameters& parameters) {
	// The evaluation itself sends analytics events. Ignoring them prevents an endless recursion.
	if (isDisposed || isEvaluating) return;
	const ApiConfig::Trigger* trigger = triggers.Find(eventName);
	if (!trigger) return;
	counters.Count(CounterKind::Event, eventName);
	if (!trigger->rules) return logger->LogDebug("ignoring event {0}: no rule defined", {}, {eventName});
	isEvaluating = true;
	const ScopeExit done([this] { isEvaluating = false; });
	try {
		Evaluate(*trigger, {eventName, parameters});
	} catch (const std::exception&) {
		// Not rethrown, since the sender of the event is not responsible.
		logger->LogError(std::current_exception(), "remote-actions failed to evaluate " + eventName);
	}
}

void RemoteActions::Evaluate(const ApiConfig::Trigger& trigger, const TriggerEvent& event) {
	Evaluation evaluation;
	for (const ApiConfig::Rule& rule : *trigger.rules) RunRule(rule, trigger, event, evaluation);
	const auto report = [&](const char* eventName, const char* key, const auto& outcomes) {
		Send(eventName,
			{{"trigger_id", ToText(trigger.id)}, {"trigger_event", trigger.eventName},
				{key, ConvertDictionaryToJson(outcomes)},
				{"player_public_id", config->playerId.empty() ? "NULL" : config->playerId}});
	};
	report(EligibleRulesEvent, "rules", evaluation.eligibleRules);
	if (!evaluation.executedActions.empty()) report(ActionsExecutedEvent, "actions", evaluation.executedActions);
}

void RemoteActions::RunRule(
	const ApiConfig::Rule& rule, const ApiConfig::Trigger& trigger, const TriggerEvent& event, Evaluation& evaluation) {
	const ApiConfig::Action* action = rule.action ? actions.Find(rule.action->id) : nullptr;
	if (!action || evaluation.eligibleRules.Contains(rule.id)) return;
	if (!action->composable && evaluation.hasRunExclusiveAction) return;
	const bool isMatch = Matches(rule, trigger, event);
	evaluation.eligibleRules.Set(rule.id, {.criteriaMatch = isMatch, .ruleEnabled = true});
	if (!isMatch) return;

	logger->LogDebug("Executing rule {0}, trigger = {1}", {}, {rule.id, trigger.eventName});
	if (action->type == ApiConfig::Action::ActionTypePopup) ExecutePopupAction(action->id, rule.id);
	evaluation.executedActions.Set(rule.id, {action->id, action->type});
	logger->LogDebug("remote-actions executed action ({0}) for rule ({1})", {}, {action->id, rule.id});
	if (!action->composable) evaluation.hasRunExclusiveAction = true;
}

// Missing or malformed criteria are reported and ignored.
bool RemoteActions::Matches(const ApiConfig::Rule& rule, const ApiConfig::Trigger& trigger, const TriggerEvent& event) {
	bool isMatch = true;
	for (const RuleReference& reference : rule.criteria) {
		const auto report = [&](const char* eventName) {
			Send(eventName,
				{{"trigger_id", ToText(trigger.id)}, {"trigger_event", trigger.eventName}, {"rule_id", ToText(rule.id)},
					{"criteria_id", ToText(reference.id)}});
		};
		const ApiConfig::Criteria* criterion = criteria.Find(reference.id);
		if (!criterion) {
			logger->LogError("remote-actions unknown criteria ({0}) for rule ({1})", {}, {reference.id, rule.id});
			report(MissingCriteriaErrorEvent);
			continue;
		}
		try {
			isMatch = isMatch && calculator.Calculate(event, criterion->operation);
		} catch (const MalformedCriteriaException& failure) {
			logger->LogError("remote-actions failed to calculate criteria ({0}) for rule ({1}): {2}", {},
				{reference.id, rule.id, failure.message()});
			report(MalformedCriteriaErrorEvent);
		}
	}
	return isMatch;
}

void RemoteActions::ExecutePopupAction(std::int32_t actionId, std::int32_t ruleId) {
	const auto diagnose = [&](const char* eventName) {
		if (isDebugMode) Send(eventName, {{"rule-id", ToText(ruleId)}});
	};
	const auto* popupAction = popupActions.Find(actionId);
	if (!popupAction) {
		logger->LogWarning("Popup action not found with the id:{0}", {}, {actionId});
		return diagnose(PopupActionNotFound);
	}
	if (!*popupAction) {
		logger->LogDebug("Popup action is null action id:{0}", {}, {actionId});
		return diagnose(PopupActionIsNull);
	}
	const std::string popupId = (*popupAction)->popupId;
	if (popupId.empty()) {
		logger->LogDebug("Popup id is null or empty action id:{0}", {}, {actionId});
		return diagnose(PopupIdIsNullOrEmpty);
	}
	logger->LogDebug("Executing Popup Action id: " + popupId);
	try {
		Send(Format("{0}-{1}", RuleExecutedEvent, ruleId));
		actionsAwaitingShow[popupId].push_back(actionId);
		popupTool->ShowPopup(popupId, {});
	} catch (const std::exception& failure) {
		logger->LogError(std::string("Error on show popup: ") + failure.what());
		Send(ErrorOnShowPopup, {{"message", failure.what()}});
	}
}

void RemoteActions::OnPopupShown(const ShowSuccessArgs& shown) {
	for (const std::int32_t actionId : actionsAwaitingShow.ValueOr(shown.popupId, {}))
		counters.Count(CounterKind::Action, ToText(actionId));
	actionsAwaitingShow.Remove(shown.popupId);
}

void RemoteActions::Send(const std::string& eventName, const AnalyticsParameters& parameters) const {
	config->analyticsHandler->SendEvent(eventName, parameters);
}

} // namespace velmora::Popups
