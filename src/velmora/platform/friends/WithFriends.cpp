#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/friends/FriendsService.h"

namespace velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithFriends(FriendsOptions friendsOptions) {
	return AddStep(BuildStep::Friends, [friendsOptions](PlatformBuild& build) {
		VelmoraPlatform& platform = *build.platform;
		if (!platform.deepLink) return build.WarnOfMissing("WithFriends", "WithDeepLink");
		const auto service = Make<FriendsService>(
			platform.analytics, build.networking(), platform.deepLink, build.ChildLogger(), friendsOptions);
		platform.friends = service;
		platform.endings.others.Add(service);
		build.enabledServices.push_back(PlatformService::Friends);
		service->Start(*build.accountManager());
	});
}

} // namespace velmora
