/*
 * Collects the parts and global fields of a root logger. It starts with the console as output, a
 * formatter for the given options and the default session provider; output and provider can be
 * replaced by the setters. Build reads the session id and moves everything collected into the new
 * logger, so one builder serves for one logger.
 */
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"

#include "velmora/base/Exception.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/logging/LogFormatter.h"
#include "velmora/platform/core/logging/SessionIDProvider.h"

namespace velmora {

PlatformLoggerBuilder::PlatformLoggerBuilder(std::weak_ptr<IPlatformIdentification> identification,
	std::weak_ptr<IPlatformThreading> threading, const PlatformLoggerOptions& options)
	: parts{std::move(identification), std::move(threading), options.logLevel, std::make_shared<LocalLogger>(),
		  std::make_shared<LocalLogFormatter>(options.enableHumanReadableOutput), {}},
	  sessionIdProvider(std::make_shared<SessionIDProvider>()) {}

PlatformLoggerBuilder& PlatformLoggerBuilder::WithGlobalField(std::string field, JsonValue value) {
	globalFields.insert_or_assign(std::move(field), std::move(value));
	return *this;
}

PlatformLoggerBuilder& PlatformLoggerBuilder::WithGlobalFields(const LogFields& fields) {
	for (const auto& [field, value] : fields) {
		// Fields that come before a null one have already been added when this throws.
		if (value.IsNull()) throw ArgumentException("The global field " + field + " has no value");
		// Values become text here, while WithGlobalField itself keeps the JSON value it is given.
		WithGlobalField(field, TextOf(value));
	}
	return *this;
}

PlatformLoggerBuilder& PlatformLoggerBuilder::SetSessionIDProvider(std::shared_ptr<ISessionIDProvider> provider) {
	sessionIdProvider = std::move(provider);
	return *this;
}

PlatformLoggerBuilder& PlatformLoggerBuilder::SetLocalLogger(std::shared_ptr<ILocalLogger> localLogger) {
	parts.localLogger = std::move(localLogger);
	return *this;
}

std::shared_ptr<PlatformLogger> PlatformLoggerBuilder::Build() {
	parts.sessionId = sessionIdProvider->GetSessionID();
	return Make<PlatformLogger>(std::move(parts), std::move(globalFields));
}

} // namespace velmora
