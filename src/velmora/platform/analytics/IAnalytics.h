#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/platform/core/IPlatformService.h"

#include <functional>
#include <memory>
#include <string>

namespace google::protobuf {
class Message;
}

namespace velmora {

// Insertion order is kept.
using AnalyticsParameters = OrderedMap<std::string, std::string>;

// A receiver of all analytics events.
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
	// Sends a protocol-buffers message as an event: its full name is the event id, its fields are the parameters.
	virtual void SendEvent(const google::protobuf::Message& message, bool oneTime) = 0;

	// Sets a value that is sent with every later event.
	virtual void SetIdentifier(const std::string& key, const std::string& value) = 0;
	virtual void AddLogger(std::shared_ptr<IAnalyticsLogger> logger) = 0;
	virtual void RemoveLogger(const std::shared_ptr<IAnalyticsLogger>& logger) = 0;
	// Uploads pending events now.
	virtual void TriggerAllEventsUpload() = 0;
	// The listener is called with the player's decision each time tracking is allowed or denied.
	virtual void AddTrackingConsentListener(std::function<void(bool)> listener) = 0;
};

} // namespace velmora
