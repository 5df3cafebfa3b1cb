#pragma once

#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/experiments/IABTestAnalyticsLogger.h"

namespace velmora::Experiments {

// The default logger: only stores a marker in the preferences for each distinct event. To send the events to analytics,
// set ABTestOptions::customLogger.
class DefaultLogger : public IABTestAnalyticsLogger {
public:
	void LogEvent(const std::string& eventId, const Parameters& parameters) override {
		std::string key = "ABTestLogEvent" + eventId;
		for (const auto& [name, value] : parameters) key += TextOf(value);
		if (!Preferences::Current().Has(key)) Preferences::Current().SetInteger(key, 1);
	}
};

} // namespace velmora::Experiments
