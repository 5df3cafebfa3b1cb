#pragma once

#include <functional>
#include <memory>
#include <string>

namespace velmora {

class IABTestAnalyticsLogger;
class IConfig;
class ITestSerializer;

// Sends the tracking data of segmented experiments.
using SegXpTrackingPost = std::function<void(const std::string& url, const std::string& path, const std::string& data)>;

// Null members are replaced by the platform's defaults.
struct ABTestOptions {
	std::shared_ptr<IConfig> customConfig = {};
	std::shared_ptr<ITestSerializer> customTestSerializer = {};
	std::shared_ptr<IABTestAnalyticsLogger> customLogger = {};
	SegXpTrackingPost customSegXpTrackingCallback = {};
};

} // namespace velmora
