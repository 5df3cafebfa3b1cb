#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/options/PlatformEnvironment.h"

namespace velmora {

// Log level and output format.
struct PlatformLoggerOptions {
	PlatformLogLevel logLevel = PlatformLogLevel::Info; // lines above it are dropped
	bool enableHumanReadableOutput = true;              // the message, then the line as indented JSON

	static PlatformLoggerOptions DefaultOptions(PlatformEnvironment environment);
};

} // namespace velmora
