#pragma once

#include "engine/device/Preferences.h"
#include "platform/core/Result.h"
#include "platform/experiments/IABTestAnalyticsLogger.h"

namespace Velmora::Experiments {

// Leaves a marker in the preferences for each distinct event. It sends nothing: a host that wants the events in its
// analytics gives a logger of its own.
class DefaultLogger : public IABTestAnalyticsLogger {
public:
	void LogEvent(const std::string& eventId, const Parameters& parameters) override {
		std::string key = "ABTestLogEvent" + eventId;
		for (const auto& [name, value] : parameters) key += TextOf(value);
		if (!Preferences::Current().Has(key)) Preferences::Current().SetInteger(key, 1);
	}
};

} // namespace Velmora::Experiments
