#include "velmora/platform/core/options/PlatformEnvironment.h"

namespace velmora {

std::string ToLowercaseString(PlatformEnvironment environment) {
	switch (environment) {
	case PlatformEnvironment::Sandbox:
	case PlatformEnvironment::Development: return "development";
	case PlatformEnvironment::Internal:
	case PlatformEnvironment::Staging: return "staging";
	case PlatformEnvironment::Alpha: return "alpha";
	case PlatformEnvironment::Production: return "production";
	}
	return "unknown";
}

std::vector<PlatformEnvironment> AvailableEnvironments() {
	return {PlatformEnvironment::Development, PlatformEnvironment::Staging, PlatformEnvironment::Production};
}

} // namespace velmora
