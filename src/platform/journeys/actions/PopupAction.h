#pragma once

#include "base/records/Members.h"
#include "platform/analytics/IAnalytics.h"

namespace Velmora::PlayerJourney {

// A journey's order to show one popup.
struct PopupAction {
	std::string popupId;
	std::string id;

	bool operator==(const PopupAction&) const = default;
	void List(Members& m) { m("PopupId", popupId)("Id", id); }
	// How log lines and analytics events name it.
	std::string ToText() const { return "id: " + id + " popup id: " + popupId; }
	AnalyticsParameters ToParameters() const { return {{"action-id", id}, {"popup-id", popupId}}; }
};

} // namespace Velmora::PlayerJourney
