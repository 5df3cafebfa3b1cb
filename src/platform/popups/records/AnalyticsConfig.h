#pragma once

#include "base/records/Members.h"

#include <string>

// What the remote actions report about each rule of a trigger.
namespace Velmora::Popups::AnalyticsConfig {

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

} // namespace Velmora::Popups::AnalyticsConfig
