#pragma once

#include "velmora/platform/core/logging/PlatformLogger.h"
#include "velmora/platform/core/logging/PlatformLoggerOptions.h"

namespace velmora {

class ISessionIDProvider;

// Builds a platform's root logger. By default it uses this process's session id, the engine's console and no global
// fields. Build can be called only once.
class PlatformLoggerBuilder {
public:
	PlatformLoggerBuilder(std::weak_ptr<IPlatformIdentification> identification,
		std::weak_ptr<IPlatformThreading> threading, const PlatformLoggerOptions& options = {});

	// Adds a field to every line of this logger and of all derived from it.
	PlatformLoggerBuilder& WithGlobalField(std::string field, JsonValue value);
	// Adds several global fields, converted to text. Throws ArgumentException when a value is null.
	PlatformLoggerBuilder& WithGlobalFields(const LogFields& fields);
	PlatformLoggerBuilder& SetSessionIDProvider(std::shared_ptr<ISessionIDProvider> provider);
	PlatformLoggerBuilder& SetLocalLogger(std::shared_ptr<ILocalLogger> localLogger);

	std::shared_ptr<PlatformLogger> Build();

private:
	PlatformLogger::Parts parts;
	std::shared_ptr<ISessionIDProvider> sessionIdProvider;
	LogFields globalFields;
};

} // namespace velmora
