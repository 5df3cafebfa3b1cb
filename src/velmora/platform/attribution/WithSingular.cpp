#include "velmora/platform/account/facebook/IFacebook.h"
#include "velmora/platform/attribution/PlatformSingular.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"

namespace velmora {

namespace {

void BuildSingular(PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	const auto singular = Make<PlatformSingular>(*platform.identification, build.ChildLogger(),
		dynamic_cast<IFacebookInternal&>(*platform.facebook), SingularAnalytics(platform.analytics));
	platform.singular = platform.experimental.singular = singular;
	platform.endings.others.Add(singular);
	build.enabledServices.push_back(PlatformService::Singular);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithSingular() { return AddStep(BuildStep::Singular, &BuildSingular); }

} // namespace velmora
