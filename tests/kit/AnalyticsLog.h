#pragma once

#include "velmora/platform/analytics/IAnalytics.h"

#include <map>

// Records the analytics events that are sent, by name.
struct AnalyticsLog : IAnalyticsLogger {
	void LogEvent(const std::string& name, const AnalyticsParameters& parameters, bool) override {
		events[name].push_back(parameters);
	}
	std::size_t Count(const std::string& name) { return events[name].size(); }

	std::map<std::string, std::vector<AnalyticsParameters>> events;
};
