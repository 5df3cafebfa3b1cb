#pragma once

#include "velmora/base/records/Members.h"

#include <string>

// Details about evaluated rules in the analytics events of the remote actions.
namespace velmora::Popups::AnalyticsConfig {

struct ElegibleRule {
	bool criteriaMatch = false;
	bool ruleEnabled = false;
	void List(Members& m) { m("CriteriaMatch", criteriaMatch)("RuleEnabled", ruleEnabled); }
};

struct ActionExecuted {
	std::int32_t actionId = 0;
	std::string actionType;
	void List(Members& m) { m("ActionId", actionId)("ActionType", actionType); }
};

} // namespace velmora::Popups::AnalyticsConfig
