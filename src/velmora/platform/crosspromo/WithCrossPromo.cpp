#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/crosspromo/CrossPromoService.h"
#include "velmora/platform/crosspromo/popups/CrossPromoActionDelegateAdapter.h"
#include "velmora/platform/crosspromo/popups/CrossPromoEventAdapter.h"
#include "velmora/platform/deeplinks/DeepLinkService.h"
#include "velmora/platform/journeys/IPlayerJourney.h"
#include "velmora/platform/popups/IPopups.h"

namespace velmora {

namespace {

void BuildCrossPromo(PlatformBuild& build) {
	using namespace CrossPromo;
	VelmoraPlatform& platform = *build.platform;
	const auto service = Make<CrossPromoService>(
		CrossPromoService::Dependencies{.deepLinkApi = Make<DeepLinks::DeepLinkApi>(build.networking()),
			.networking = build.networking(),
			.logger = build.ChildLogger(),
			.deviceInfo = platform.deviceInfo,
			.trackingTransparency = platform.trackingTransparency,
			.cacheManager = std::make_shared<CrossPromoCacheManager>(
				build.ChildLogger(), std::make_shared<FileSystem>(), build.options.storagePath),
			.analytics = platform.analytics,
			.urlOpener = std::make_shared<EngineUrlOpener>()});
	service->SetEventSource(
		Make<CrossPromoEventAdapter>(platform.playerJourney.get(), platform.popups.get(), build.ChildLogger()));
	const auto actionDelegate = Make<CrossPromoActionDelegateAdapter>(
		std::dynamic_pointer_cast<IPopupsInternal>(platform.popups), build.ChildLogger(),
		std::dynamic_pointer_cast<IPlayerJourneyInternal>(platform.playerJourney));
	service->SetActionDelegate(actionDelegate);
	platform.endings.others.Add(actionDelegate);
	platform.crossPromo = service;
	platform.endings.crossPromo = service;
	build.enabledServices.push_back(PlatformService::CrossPromo);
	service->Start(*platform.applicationEvents, dynamic_cast<DeepLinkService*>(platform.deepLink.get()));
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithCrossPromo() {
	return AddStep(BuildStep::CrossPromo, &BuildCrossPromo);
}

} // namespace velmora
