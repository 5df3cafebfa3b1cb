#pragma once

#include "base/collections/OrderedMap.h"
#include "base/json/Json.h"

namespace Velmora {

// Takes the events that attribute a player to a test's group.
class IABTestAnalyticsLogger {
public:
	using Parameters = OrderedMap<std::string, JsonValue>;

	virtual ~IABTestAnalyticsLogger() = default;
	virtual void LogEvent(const std::string& eventId, const Parameters& parameters) = 0;
};

} // namespace Velmora
