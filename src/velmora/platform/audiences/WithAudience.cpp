#include "velmora/platform/audiences/AudienceOptions.h"
#include "velmora/platform/audiences/Audiences.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/liveops/LiveOpsOptions.h"

namespace velmora {

namespace {

void BuildAudiences(const AudienceOptions& options, PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	if (!build.options.liveOps) {
		return platform.logger->LogError(
			"Audience module not initialized due to missing LiveOps config. Please provide "
			"it via the VelmoraPlatformBuilder.WithLiveOps() method");
	}
	const bool isProduction = platform.environment == PlatformEnvironment::Production;
	const std::string url = options.apiUrl.value_or(
		isProduction ? AudienceOptions::KProductionUrl() : AudienceOptions::KStagingUrl());
	const IPlatformIdentification& identification = *platform.identification;
	platform.audiences = Make<Audiences>(Make<AudiencesClient>(identification.tenantId(),
		identification.player()->accountId(), url, build.options.liveOps->apiToken, build.networking()));
	build.enabledServices.push_back(PlatformService::Audience);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithAudience(AudienceOptions audienceOptions) {
	return AddStep(BuildStep::Audiences, std::bind_front(&BuildAudiences, std::move(audienceOptions)));
}

} // namespace velmora
