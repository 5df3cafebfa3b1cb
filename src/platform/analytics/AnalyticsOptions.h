#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Velmora {

class IAnalytics;
class IAnalyticsLogger;

// What the host wants of analytics.
struct AnalyticsOptions {
	std::vector<std::shared_ptr<IAnalyticsLogger>> loggers = {}; // more receivers of all events
	std::shared_ptr<IAnalytics> customAnalytics = {};            // used in place of the platform's own
	std::string halvexAppId = {};
	std::string legacyIOSHalvexAppId = {};
	std::string legacyAndroidHalvexAppId = {}; // under which older versions kept their install ids
};

} // namespace Velmora
