#include "velmora/platform/core/options/VelmoraPlatformOptions.h"

namespace velmora {

PlatformEnvironment PlatformEnvironmentEvaluator::DetermineEnvironment() const {
	if (isDevelopment) return PlatformEnvironment::Development;
	if (isStaging) return PlatformEnvironment::Staging;
	if (isAlpha) return PlatformEnvironment::Alpha;
	if (isProduction || isRetailBuild) return PlatformEnvironment::Production;
	return PlatformEnvironment::Staging;
}

} // namespace velmora
