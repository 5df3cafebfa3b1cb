#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Velmora {

class IABTestAnalyticsLogger;
class IConfig;
class ITestSerializer;

// Posts what an experiment tracks.
using SegXpTrackingPost = std::function<void(const std::string& url, const std::string& path, const std::string& data)>;

// What is left out is the platform's own.
struct ABTestOptions {
	std::shared_ptr<IConfig> customConfig;
	std::shared_ptr<ITestSerializer> customTestSerializer;
	std::shared_ptr<IABTestAnalyticsLogger> customLogger;
	SegXpTrackingPost customSegXpTrackingCallback;
};

} // namespace Velmora
