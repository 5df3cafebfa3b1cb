#pragma once

#include "platform/popups/monitoring/PopupOffersAnalyticsHandler.h"

#include <set>

namespace Velmora::Popups {

// The filter through which the offers tool reports: only events on the allow-list pass, each with the offers' own SDK
// version.
class AnalyticsWrapper {
public:
	explicit AnalyticsWrapper(std::shared_ptr<PopupOffersAnalyticsHandler> handler) : handler(std::move(handler)) {}

	void SendEvent(const std::string& eventId, AnalyticsParameters parameters = {}) const {
		if (!CheckEvent(eventId)) return;
		parameters.Set("sdk_version", "2.5.0");
		handler->SendEvent(eventId, parameters);
	}
	bool CheckEvent(const std::string& eventId) const { return !allowList || allowList->contains(eventId); }
	// Until then, all of the tool's events pass.
	void SetAllowList(std::set<std::string> eventIds) { allowList = std::move(eventIds); }

private:
	const std::shared_ptr<PopupOffersAnalyticsHandler> handler;
	std::optional<std::set<std::string>> allowList;
};

} // namespace Velmora::Popups
