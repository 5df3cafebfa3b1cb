#pragma once

#include "platform/core/logging/PlatformLogger.h"
#include "platform/core/logging/PlatformLoggerOptions.h"

namespace Velmora {

class ISessionIDProvider;

// Makes the root of a platform's loggers. Whatever is not set is the usual one: this process's session, the engine's
// console, no global fields. It builds once.
class PlatformLoggerBuilder {
public:
	PlatformLoggerBuilder(std::weak_ptr<IPlatformIdentification> identification,
		std::weak_ptr<IPlatformThreading> threading, const PlatformLoggerOptions& options = {});

	// Written on every line of every logger below the root.
	PlatformLoggerBuilder& WithGlobalField(std::string field, JsonValue value);
	// The same for several, each as its text. Throws ArgumentException when a value is null.
	PlatformLoggerBuilder& WithGlobalFields(const LogFields& fields);
	PlatformLoggerBuilder& SetSessionIDProvider(std::shared_ptr<ISessionIDProvider> provider);
	PlatformLoggerBuilder& SetLocalLogger(std::shared_ptr<ILocalLogger> localLogger);

	std::shared_ptr<PlatformLogger> Build();

private:
	PlatformLogger::Parts parts;
	std::shared_ptr<ISessionIDProvider> sessionIdProvider;
	LogFields globalFields;
};

} // namespace Velmora
