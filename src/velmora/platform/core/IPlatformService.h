#pragma once

#include <cstdint>

namespace velmora {

enum class PlatformLogLevel : std::int32_t;

// The base of the services' public interfaces.
class IPlatformService {
public:
	virtual ~IPlatformService() = default;
	virtual bool isInitialized() const = 0;

	// A setting that hosts may read back. It does not filter: the logger follows PlatformLoggerOptions.
	PlatformLogLevel logLevel() const { return logLevel_; }
	void SetLogLevel(PlatformLogLevel level) { logLevel_ = level; }

private:
	PlatformLogLevel logLevel_{};
};

} // namespace velmora
