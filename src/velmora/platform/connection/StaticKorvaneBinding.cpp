#include "velmora/platform/connection/StaticKorvaneBinding.h"

#include "velmora/engine/Log.h"

#include <atomic>

namespace velmora {

namespace {

// Static, since the transport's thread reads it even while the game restarts.
std::atomic<KorvaneLogLevel> currentLogLevel = KorvaneLogLevel::Debug;

} // namespace

void StaticKorvaneBinding::SetLogLevel(KorvaneLogLevel logLevel) { currentLogLevel = logLevel; }

void StaticKorvaneBinding::LogTransport(KorvaneLogLevel level, std::string_view message) {
	static constexpr const char* Prefixes[] = {"[DEBUG] ", "[INFO] ", "[WARN] ", "[ERROR] "};
	const auto index = static_cast<std::size_t>(level);
	if (level < currentLogLevel.load() || index >= std::size(Prefixes)) return;
	Log::Information(Prefixes[index] + std::string(message));
}

void StaticKorvaneBinding::LogBinding(std::string_view message) {
	if (currentLogLevel != KorvaneLogLevel::Disable) Log::Information(message);
}

} // namespace velmora
