#pragma once

#include <memory>
#include <string>
#include <vector>

namespace velmora {

class IAnalytics;
class IAnalyticsLogger;

// What the host wants of analytics.
struct AnalyticsOptions {
	std::vector<std::shared_ptr<IAnalyticsLogger>> loggers = {}; // additional receivers of all events
	std::shared_ptr<IAnalytics> customAnalytics = {}; // replaces the platform's own implementation
	std::string halvexAppId = {};
	std::string legacyIOSHalvexAppId = {};
	std::string legacyAndroidHalvexAppId = {}; // the id under which older versions stored their install ids
};

} // namespace velmora
