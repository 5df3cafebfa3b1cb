/*
 * Maps the platform's levels to three console levels: Fatal joins Error; Info, Debug and Trace
 * share Information; Suppress writes nothing.
 */
#include "velmora/platform/core/logging/LocalLogger.h"

#include "velmora/engine/Log.h"

namespace velmora {

void LocalLogger::Log(PlatformLogLevel level, const std::string& message) {
	switch (level) {
	case PlatformLogLevel::Suppress: return;
	case PlatformLogLevel::Fatal:
	case PlatformLogLevel::Error: return velmora::Log::Error(message);
	case PlatformLogLevel::Warn: return velmora::Log::Warning(message);
	default: return velmora::Log::Information(message);
	}
}

} // namespace velmora
