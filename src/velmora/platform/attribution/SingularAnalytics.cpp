/*
 * Builds the analytics events that describe install attribution. Each public method puts its
 * arguments under fixed parameter names and passes them to Send, the one place that deals with
 * absent analytics. No state changes between calls, so the methods can be called in any order.
 */
#include "velmora/platform/attribution/SingularAnalytics.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace velmora {

void SingularAnalytics::SendInitializeEvent() const { Send("singular:Initialize"); }

void SingularAnalytics::SendConfigureFBAnonEvent(const std::string& anonId) const {
	// An empty id is sent as an empty parameter, which tells a failed lookup from one that never
	// finished.
	Send("singular:ConfigureFBAnon", {{"anonId", anonId}, {"init", "automatic"}});
}

void SingularAnalytics::SendConfigureAppInstanceIdEvent(const std::string& appInstanceId) const {
	Send("singular:ConfigureAppInstanceId", {{"appInstanceId", appInstanceId}, {"init", "automatic"}});
}

void SingularAnalytics::SendSingularEvent(const std::string& eventName) const {
	Send("singular:Event", {{"name", eventName}});
}

void SingularAnalytics::SendCustomRevenueEvent(
	const std::string& eventName, const std::string& currency, double amount) const {
	// Parameters hold only text, so the amount is converted.
	Send("singular:CustomRevenueEvent", {{"name", eventName}, {"currency", currency}, {"amount", ToText(amount)}});
}

void SingularAnalytics::SendAttributionFailedEvent(const std::exception_ptr& exception, const std::string& type) const {
	// Splits the exception into its message and its type name, which are sent as separate
	// parameters.
	const ExceptionText text = Describe(exception);
	Send("singular:AttributionFailed", {{"error", text.message}, {"type", type}, {"exception", text.typeName}});
}

void SingularAnalytics::SendAttributionReceivedEvent(const std::string& campaign, const std::string& source,
	const std::string& creative, const std::string& rawData) const {
	Send("singular:AttributionReceived",
		{{"campaign", campaign}, {"source", source}, {"creative", creative}, {"rawData", rawData}});
}

void SingularAnalytics::Send(const char* eventId, const AnalyticsParameters& parameters) const {
	if (analytics) analytics->SendEvent(eventId, parameters);
}

} // namespace velmora
