#pragma once

#include "velmora/platform/analytics/IAnalytics.h"

namespace velmora::Popups {

// Forwards the analytics events of popups, offers and remote actions to the platform's analytics. Does nothing when
// analytics is off.
class PopupOffersAnalyticsHandler {
public:
	explicit PopupOffersAnalyticsHandler(std::shared_ptr<IAnalytics> analytics) : analytics(std::move(analytics)) {}

	void SendEvent(const std::string& eventName, const AnalyticsParameters& parameters = {}, bool oneTime = false);
	void SendStartInitEvent();
	void SendFinishInitEvent(const std::string& errorMessage);
	void AddLogger(std::shared_ptr<IAnalyticsLogger> logger);
	void RemoveLogger(const std::shared_ptr<IAnalyticsLogger>& logger);

private:
	const std::shared_ptr<IAnalytics> analytics;
	std::string initFlowId;
	std::int64_t initStartTime = 0; // Unix time in milliseconds
};

} // namespace velmora::Popups
