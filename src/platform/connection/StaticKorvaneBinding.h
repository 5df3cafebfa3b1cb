#pragma once

#include "platform/connection/KorvaneLogLevel.h"

#include <string_view>

namespace Velmora {

// The process-wide log of the game-server client library. It lies apart from the library, so that a host can set the
// level without linking the transport. May be used from any thread.
class StaticKorvaneBinding {
public:
	static void SetLogLevel(KorvaneLogLevel logLevel);
	// A line of the transport, written with its level in front when that is at least the one set.
	static void LogTransport(KorvaneLogLevel level, std::string_view message);
	// A line of the binding, written unless logging is disabled.
	static void LogBinding(std::string_view message);
};

} // namespace Velmora
