/*
 * Lets attribution code report its steps without testing whether analytics exists. An object holds
 * only a shared pointer, so copies are cheap and report to the same service; PlatformSingular and
 * SingularAttribution each keep one.
 */
#pragma once

#include "velmora/platform/analytics/IAnalytics.h"

#include <exception>

namespace velmora {

// Reports the steps of install attribution as analytics events. Does nothing when analytics is off.
class SingularAnalytics {
public:
	// Accepts null, which turns the reports off.
	explicit SingularAnalytics(std::shared_ptr<IAnalytics> analytics) : analytics(std::move(analytics)) {}

	void SendInitializeEvent() const;
	void SendConfigureFBAnonEvent(const std::string& anonId) const;
	void SendConfigureAppInstanceIdEvent(const std::string& appInstanceId) const;
	void SendSingularEvent(const std::string& eventName) const;
	void SendCustomRevenueEvent(const std::string& eventName, const std::string& currency, double amount) const;
	void SendAttributionFailedEvent(const std::exception_ptr& exception, const std::string& type) const;
	void SendAttributionReceivedEvent(const std::string& campaign, const std::string& source,
		const std::string& creative, const std::string& rawData) const;

private:
	void Send(const char* eventId, const AnalyticsParameters& parameters = {}) const;

	// Tested in Send, so new events should go through that method.
	std::shared_ptr<IAnalytics> analytics;
};

} // namespace velmora
