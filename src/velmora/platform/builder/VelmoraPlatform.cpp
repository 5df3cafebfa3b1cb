#include "velmora/platform/builder/VelmoraPlatform.h"

#include "velmora/engine/Log.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

VelmoraPlatform* VelmoraPlatform::sharedInstance = nullptr;

VelmoraPlatform::VelmoraPlatform(PlatformEnvironment environment) : IVelmoraPlatform(environment) {
	sharedInstance = this;
}

VelmoraPlatform::~VelmoraPlatform() {
	if (sharedInstance == this) sharedInstance = nullptr;
}

void VelmoraPlatform::Dispose() {
	if (logger) logger->LogDebug("[Velmora Platform] Disposing of Platform SDK");
	for (auto* ending : {&endings.analytics, &endings.notificationCenter, &endings.remoteConfig, &endings.playerJourney,
			 &endings.metagameConnection, &endings.deepLink, &endings.crossPromo, &endings.applicationEvents}) {
		const auto service = std::exchange(*ending, nullptr);
		if (service) Log::Guard("disposing the platform", [&] { service->Dispose(); });
	}
	Log::Guard("disposing the platform", [this] { endings.others.Dispose(); });
	endings.core.Dispose();
	if (sharedInstance == this) sharedInstance = nullptr;
}

void VelmoraPlatform::ResetState() {
	if (!sharedInstance) return;
	if (sharedInstance->logger) sharedInstance->logger->LogDebug("[Velmora Platform] Resetting state.");
	sharedInstance = nullptr;
}

} // namespace velmora
