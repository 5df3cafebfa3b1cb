#pragma once

#include <cstdint>

namespace Velmora {

enum class PlatformLogLevel : std::int32_t;

// What the facades of the services have in common.
class IPlatformService {
public:
	virtual ~IPlatformService() = default;
	virtual bool isInitialized() const = 0;

	// Kept for the host. What is logged follows the level in the platform's options.
	PlatformLogLevel logLevel() const { return logLevel_; }
	void SetLogLevel(PlatformLogLevel level) { logLevel_ = level; }

private:
	PlatformLogLevel logLevel_{};
};

} // namespace Velmora
