#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/PopupOffers.h"

namespace velmora {

namespace {

void BuildPopupOffers(const PopupOffersOptions& options, PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	if (!build.options.liveOps) {
		return platform.logger->LogError("PopupOffers will not be initialized due to missing LiveOps config. Please "
										 "provide it via the VelmoraPlatformBuilder.WithLiveOps() method");
	}
	const auto service = Make<Popups::PopupOffers>(platform, *build.options.liveOps, options, build.ChildLogger());
	platform.popups = service;
	platform.offers = service;
	platform.endings.others.Add(service);
	build.enabledServices.push_back(PlatformService::PopupOffers);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithPopupOffers(PopupOffersOptions popupOffersOptions) {
	return AddStep(BuildStep::PopupOffers, std::bind_front(&BuildPopupOffers, std::move(popupOffersOptions)));
}

} // namespace velmora
