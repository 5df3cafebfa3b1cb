#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/json/Json.h"

namespace velmora {

// Receives the events that attribute the player to a test group.
class IABTestAnalyticsLogger {
public:
	using Parameters = OrderedMap<std::string, JsonValue>;

	virtual ~IABTestAnalyticsLogger() = default;
	virtual void LogEvent(const std::string& eventId, const Parameters& parameters) = 0;
};

} // namespace velmora
