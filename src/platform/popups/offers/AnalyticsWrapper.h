#pragma once

#include "platform/popups/monitoring/PopupOffersAnalyticsHandler.h"

#include <set>

namespace Velmora::Popups {

// The filter through which the offers tool reports: only events on the allow-list pass, each with the offers' own SDK
// version.
class AnalyticsWrapper {
public:
	using AllowList = std::set<std::string>;

	// The events of all live-ops modules that the dashboards show.
	static AllowList DefaultAllowList();

	explicit AnalyticsWrapper(
		std::shared_ptr<PopupOffersAnalyticsHandler> handler, AllowList allowList = DefaultAllowList())
		: handler(std::move(handler)), allowList(std::move(allowList)) {}

	void SendEvent(const std::string& eventId, AnalyticsParameters parameters = {}, bool oneTime = false) const;
	bool CheckEvent(const std::string& eventId) const { return allowList.contains(eventId); }
	void SetAllowList(AllowList eventIds) { allowList = std::move(eventIds); }

private:
	const std::shared_ptr<PopupOffersAnalyticsHandler> handler;
	AllowList allowList;
};

} // namespace Velmora::Popups
