#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

// The output to which formatted lines are written.
class ILocalLogger {
public:
	virtual ~ILocalLogger() = default;
	virtual void Log(PlatformLogLevel level, const std::string& message) = 0;
};

// Writes to the engine's console.
class LocalLogger : public ILocalLogger {
public:
	void Log(PlatformLogLevel level, const std::string& message) override;
};

} // namespace velmora
