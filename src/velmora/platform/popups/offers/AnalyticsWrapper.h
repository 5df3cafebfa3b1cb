#pragma once

#include "velmora/platform/popups/monitoring/PopupOffersAnalyticsHandler.h"

#include <set>

namespace velmora::Popups {

// Sends the analytics events of the offers tool. Only events on the allow-list are sent; the version of the offers SDK
// is added.
class AnalyticsWrapper {
public:
	using AllowList = std::set<std::string>;

	// The events of all live-ops modules that are used in dashboards.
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

} // namespace velmora::Popups
