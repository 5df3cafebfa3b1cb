#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/journeys/PlayerJourneyManager.h"
#include "velmora/platform/journeys/PlayerJourneyMetagameConnectionAdapter.h"

namespace velmora {

namespace {

std::shared_ptr<IPlayerJourneyMetagameAdapter> AdapterOverConnection(const VelmoraPlatform& platform) {
	if (platform.metagameConnection)
		return std::make_shared<PlayerJourney::PlayerJourneyMetagameConnectionAdapter>(platform.metagameConnection);
	platform.logger->LogError(
		"No metagame implementation was provided to the Player Journey service. Please provide it by using the "
		"Metagame Connection service (via VelmoraPlatformBuilder.WithMetagameConnection()) or by providing an adapter "
		"(via PlayerJourneyOptions).");
	return nullptr;
}

void BuildPlayerJourney(PlayerJourneyOptions options, PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	if (!build.options.liveOps) {
		return platform.logger->LogError(
			"Player Journey service was not initialized due to missing LiveOps config. Please provide it via the "
			"VelmoraPlatformBuilder.WithLiveOps() method.");
	}
	if (!platform.analytics) return build.WarnOfMissing("WithPlayerJourney", "WithAnalytics");
	if (!platform.popups) return build.WarnOfMissing("WithPlayerJourney", "WithPopupOffers");
	if (!options.playerJourneyMetagameAdapter) options.playerJourneyMetagameAdapter = AdapterOverConnection(platform);

	const auto manager = Make<PlayerJourney::PlayerJourneyManager>(options, build);
	platform.playerJourney = manager;
	platform.endings.playerJourney = manager;
	build.enabledServices.push_back(PlatformService::PlayerJourney);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithPlayerJourney(PlayerJourneyOptions playerJourneyOptions) {
	return AddStep(BuildStep::PlayerJourney, std::bind_front(&BuildPlayerJourney, std::move(playerJourneyOptions)));
}

} // namespace velmora
