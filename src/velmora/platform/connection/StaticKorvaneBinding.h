#pragma once

#include "velmora/platform/connection/KorvaneLogLevel.h"

#include <string_view>

namespace velmora {

// The log of the game server's client library, shared by the whole process. Separate from the library, so that a game
// can set the log level without linking it. Thread-safe.
class StaticKorvaneBinding {
public:
	static void SetLogLevel(KorvaneLogLevel logLevel);
	// Logs a line of the transport if its level is enabled.
	static void LogTransport(KorvaneLogLevel level, std::string_view message);
	// Logs a line of the binding unless logging is disabled.
	static void LogBinding(std::string_view message);
};

} // namespace velmora
