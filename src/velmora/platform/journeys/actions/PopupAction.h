#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/platform/analytics/IAnalytics.h"

namespace velmora::PlayerJourney {

// An action that shows a popup.
struct PopupAction {
	std::string popupId;
	std::int32_t retryCount = 0; // part of the file format only: failed popups are not retried
	std::string id;
	bool execute = false;
	std::string actionType;

	bool operator==(const PopupAction& other) const { return id == other.id && popupId == other.popupId; }
	void List(Members& m) {
		m("PopupId", popupId)("RetryCount", retryCount)("Id", id)("Execute", execute)("ActionType", actionType);
	}
	// The action's description in logs and analytics events.
	std::string ToText() const { return "id: " + id + " popup id: " + popupId; }
	AnalyticsParameters ToParameters() const { return {{"action-id", id}, {"popup-id", popupId}}; }
};

} // namespace velmora::PlayerJourney
