#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/popups/rules/CounterManager.h"
#include "velmora/platform/popups/rules/criteria/ILiveOpsCriteriaFieldFetcher.h"

namespace velmora::Popups {

class PopupOffersAnalyticsHandler;

// The analytics event being evaluated.
struct TriggerEvent {
	std::string eventName;
	AnalyticsParameters parameters;
};

// A value on the stack during evaluation: nothing (field not found), a field, a list, or the result of a comparison.
using Operand = std::variant<std::monostate, CriteriaField, std::vector<CriteriaField>, bool>;

// Determines the value of an operand in a criterion:
//     gold, 3.5, true                     constants
//     !event.level                        a parameter of the event
//     !random.double, !random.percentage
//     !counter.days.6.actions.12          days or sessions, the span, actions or triggers, the id or event name
//     !system.platform, .bundle, .timestamp
//     ~name, *name                        a field and a list of the game
class CriteriaFieldFetcher {
public:
	CriteriaFieldFetcher(std::shared_ptr<ILiveOpsCriteriaFieldFetcher> custom, const CounterManager& counters,
		std::string bundleId, std::shared_ptr<IPlatformLogger> logger,
		std::shared_ptr<PopupOffersAnalyticsHandler> analytics)
		: custom(std::move(custom)),
		  counters(counters),
		  bundleId(std::move(bundleId)),
		  logger(std::move(logger)),
		  analytics(std::move(analytics)) {}

	Operand Fetch(const std::string& description, const TriggerEvent& event) const;

private:
	Operand FetchInternal(const TriggerEvent& event, const std::string& name) const;
	Operand FetchParameter(const TriggerEvent& event, const std::string& name) const;
	Operand FetchRandom(const std::string& name) const;
	Operand FetchCounter(const std::string& name) const;
	Operand FetchSystem(const std::string& name) const;
	std::optional<CriteriaField> FetchByPath(const std::string& name) const;

	const std::shared_ptr<ILiveOpsCriteriaFieldFetcher> custom;
	const CounterManager& counters;
	const std::string bundleId;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<PopupOffersAnalyticsHandler> analytics;
};

} // namespace velmora::Popups
