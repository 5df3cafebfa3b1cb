#include "velmora/platform/popups/monitoring/PopupOffersAnalyticsHandler.h"

#include "velmora/platform/core/Generators.h"
#include "velmora/platform/popups/monitoring/AnalyticsEventNames.h"

namespace velmora::Popups {

void PopupOffersAnalyticsHandler::SendEvent(
	const std::string& eventName, const AnalyticsParameters& parameters, bool oneTime) {
	if (analytics) analytics->SendEvent(eventName, parameters, oneTime);
}

void PopupOffersAnalyticsHandler::SendStartInitEvent() {
	initFlowId = GuidGenerator().GenerateId();
	initStartTime = DateTime::UtcNow().unixMilliseconds();
	SendEvent(AnalyticsEventNames::InitStartEvent);
}

void PopupOffersAnalyticsHandler::SendFinishInitEvent(const std::string& errorMessage) {
	const std::int64_t initFinishTime = DateTime::UtcNow().unixMilliseconds();
	SendEvent(AnalyticsEventNames::InitFinishEvent,
		{{"initFlowId", initFlowId}, {"initStartTime", std::to_string(initStartTime)},
			{"initFinishTime", std::to_string(initFinishTime)},
			{"totalElapsedTime", std::to_string(initFinishTime - initStartTime)}, {"errorMessage", errorMessage}});
}

void PopupOffersAnalyticsHandler::AddLogger(std::shared_ptr<IAnalyticsLogger> logger) {
	if (analytics) analytics->AddLogger(std::move(logger));
}

void PopupOffersAnalyticsHandler::RemoveLogger(const std::shared_ptr<IAnalyticsLogger>& logger) {
	if (analytics) analytics->RemoveLogger(logger);
}

} // namespace velmora::Popups
