/*
 * Sorts the platform's levels into the engine console's three kinds: Fatal is written as an error,
 * and levels not named here become information.
 */
#include "platform/core/logging/LocalLogger.h"

#include "engine/Log.h"

namespace Velmora {

void LocalLogger::Log(PlatformLogLevel level, const std::string& message) {
	switch (level) {
	case PlatformLogLevel::Suppress: return;
	case PlatformLogLevel::Fatal:
	case PlatformLogLevel::Error: return ::Log::Error(message);
	case PlatformLogLevel::Warn: return ::Log::Warning(message);
	default: return ::Log::Information(message);
	}
}

} // namespace Velmora
