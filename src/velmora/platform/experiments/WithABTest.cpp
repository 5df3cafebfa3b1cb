#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/experiments/ABTest.h"

namespace velmora {

namespace {

void BuildABTest(const ABTestOptions& options, PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	if (!platform.remoteConfig) return build.WarnOfMissing("WithABTest", "WithRemoteConfig");
	const auto abTest = Make<ABTest>(options, platform.remoteConfig);
	platform.abTest = abTest;
	platform.endings.others.Add(abTest);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithABTest() { return WithABTest({}); }

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithABTest(ABTestOptions abTestOptions) {
	return AddStep(BuildStep::ABTest, std::bind_front(&BuildABTest, std::move(abTestOptions)));
}

} // namespace velmora
