#include "velmora/platform/core/logging/PlatformLoggerOptions.h"

namespace velmora {

PlatformLoggerOptions PlatformLoggerOptions::DefaultOptions(PlatformEnvironment environment) {
	switch (environment) {
	case PlatformEnvironment::Sandbox:
	case PlatformEnvironment::Development: return {.logLevel = PlatformLogLevel::Debug};
	case PlatformEnvironment::Alpha:
	case PlatformEnvironment::Production: return {.logLevel = PlatformLogLevel::Warn};
	case PlatformEnvironment::Internal:
	case PlatformEnvironment::Staging: break;
	}
	return {};
}

} // namespace velmora
