#pragma once

#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"
#include "velmora/platform/analytics/IAnalytics.h"

namespace velmora {

// Writes every event to the log, for development. Add it through AnalyticsOptions or AddLogger.
class ConsoleAnalyticsLogger : public IAnalyticsLogger {
public:
	void LogEvent(const std::string& eventId, const AnalyticsParameters& parameters, bool oneTime) override {
		std::string lines;
		for (const auto& [key, value] : parameters) lines += key + ": " + value + "\n";
		velmora::Log::Information(Format(
			"[ConsoleAnalyticsLogger] LogEvent eventId:{0} oneTime:{1}\nparameters: {2}", eventId, oneTime, lines));
	}
};

} // namespace velmora
