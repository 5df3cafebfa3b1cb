#pragma once

#include "platform/core/logging/IPlatformLogger.h"

namespace Velmora {

// Where finished lines go.
class ILocalLogger {
public:
	virtual ~ILocalLogger() = default;
	virtual void Log(PlatformLogLevel level, const std::string& message) = 0;
};

// The engine's console.
class LocalLogger : public ILocalLogger {
public:
	void Log(PlatformLogLevel level, const std::string& message) override;
};

} // namespace Velmora
