#pragma once

#include "base/collections/OrderedMap.h"
#include "platform/core/IPlatformService.h"

#include <functional>
#include <memory>
#include <string>

namespace google::protobuf {
class Message;
}

namespace Velmora {

// Parameters of events keep their order.
using AnalyticsParameters = OrderedMap<std::string, std::string>;

// Receives every event that is sent.
class IAnalyticsLogger {
public:
	virtual ~IAnalyticsLogger() = default;
	virtual void LogEvent(const std::string& eventId, const AnalyticsParameters& parameters, bool oneTime) = 0;
};

// Sends analytics events.
class IAnalytics : public IPlatformService {
public:
	using Parameters = AnalyticsParameters;

	virtual void SendEvent(const std::string& eventId, const Parameters& parameters = {}, bool oneTime = false) = 0;
	// Named like the message, with its fields as parameters.
	virtual void SendEvent(const google::protobuf::Message& message, bool oneTime) = 0;

	// Travels with all events from then on.
	virtual void SetIdentifier(const std::string& key, const std::string& value) = 0;
	virtual void AddLogger(std::shared_ptr<IAnalyticsLogger> logger) = 0;
	virtual void RemoveLogger(const std::shared_ptr<IAnalyticsLogger>& logger) = 0;
	// Sends what still waits.
	virtual void TriggerAllEventsUpload() = 0;
	// Told whether the player allows tracking, each time that is decided.
	virtual void AddTrackingConsentListener(std::function<void(bool)> listener) = 0;
};

} // namespace Velmora
