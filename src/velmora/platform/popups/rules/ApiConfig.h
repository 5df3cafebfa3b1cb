#pragma once

#include "velmora/base/records/Members.h"

#include <optional>
#include <string>
#include <vector>

namespace velmora::Popups {

// References a criterion or an action by id.
struct RuleReference {
	std::int32_t id = 0;
	void List(Members& m) { m("id", id); }
};

// The rules of the remote actions, as received from the rules service. An analytics event activates a trigger; each of
// its rules runs its action if all criteria are met.
struct ApiConfig {
	struct Rule {
		std::int32_t id = 0;
		std::vector<RuleReference> criteria;
		std::optional<RuleReference> action;
		void List(Members& m) { m("id", id)("criteria", criteria)("action", action); }
	};

	struct Trigger {
		std::int32_t id = 0;
		std::string eventName;
		std::optional<std::vector<Rule>> rules;
		void List(Members& m) { m("id", id)("event_name", eventName)("rules", rules); }
	};

	struct Criteria {
		std::int32_t id = 0;
		std::vector<std::string> operation; // an expression for CriteriaCalculator
		void List(Members& m) { m("id", id)("operation", operation); }
	};

	struct Action {
		// Other action types are reported as executed, but have no effect.
		static constexpr char ActionTypePopup[] = "liveops-popup";

		std::int32_t id = 0;
		std::string type;
		std::string payload;     // JSON
		bool composable = false; // only one non-composable action runs per event
		void List(Members& m) { m("id", id)("type", type)("payload", payload)("composable", composable); }
	};

	std::vector<Trigger> triggers;
	std::vector<Criteria> criteria;
	std::vector<Action> actions;
	void List(Members& m) { m("triggers", triggers)("criteria", criteria)("actions", actions); }
};

// The JSON payload of a popup action.
struct RemoteActionsPopupAction {
	std::string popupId;
	void List(Members& m) { m("popupId", popupId); }
};

} // namespace velmora::Popups
