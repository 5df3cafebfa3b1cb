#include "velmora/platform/attribution/AdjustOptions.h"
#include "velmora/platform/attribution/IAdjust.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

namespace {

// The remains of the deprecated service: each call logs a warning, and all options are ignored.
class Adjust : public IAdjust {
public:
	explicit Adjust(const std::shared_ptr<IPlatformLogger>& logger)
		: logger(logger->WithPrefix(PlatformServices::LogPrefix(PlatformService::Adjust))) {}

	std::int32_t adjustOwnLogLevel() const override { return 0; }
	void LogEvent(const AdjustEvent&) override { WarnOfDeprecation(); }
	void LogEvent(const std::string&) override { WarnOfDeprecation(); }
	void AppWillOpen(const std::string&) override { WarnOfDeprecation(); }
	bool isInitialized() const override { return true; }

private:
	void WarnOfDeprecation() {
		logger->LogWarning("The Adjust service is being deprecated and will be completely removed in a future release. "
						   "Please migrate to the Singular service.");
	}

	const std::shared_ptr<IPlatformLogger> logger;
};

void BuildAdjust(PlatformBuild& build) {
	if (!build.platform->analytics) return build.WarnOfMissing("WithAdjust", "WithAnalytics");
	build.platform->adjust = std::make_shared<Adjust>(build.ChildLogger());
	build.enabledServices.push_back(PlatformService::Adjust);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithAdjust(std::string token) {
	return WithAdjust(std::move(token), AdjustOptions());
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithAdjust(std::string, AdjustOptions) {
	return AddStep(BuildStep::Adjust, &BuildAdjust);
}

} // namespace velmora
