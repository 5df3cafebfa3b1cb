#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/core/logging/LocalLogger.h"

#include <mutex>

namespace velmora {

class IFormatter;
class IPlatformIdentification;
class IPlatformThreading;
struct LogMessage;

// The root logger of a platform. It filters by level, adds the global fields and writes each line on the main thread,
// together with the app, the player and the session. Its prefix and fields apply to all loggers derived from it. Until
// disposed, it also logs unhandled exceptions.
class PlatformLogger : public Owned, public IPlatformLogger, public IDisposable {
public:
	// The two services hold loggers themselves, hence weak references.
	struct Parts {
		std::weak_ptr<IPlatformIdentification> identification;
		std::weak_ptr<IPlatformThreading> threading;
		PlatformLogLevel logLevel = PlatformLogLevel::Info;
		std::shared_ptr<ILocalLogger> localLogger; // without one nothing is written
		std::shared_ptr<IFormatter> formatter;
		std::string sessionId;
	};
	// Use PlatformLoggerBuilder, which supplies the default parts.
	PlatformLogger(Parts parts, LogFields globalFields);
	void Dispose() override { disposables.Dispose(); }

	PlatformLogLevel logLevel() const override { return parts.logLevel; }
	const std::string& prefix() const override { return prefix_; }
	std::shared_ptr<IPlatformLogger> Extend() override;
	std::shared_ptr<IPlatformLogger> WithPrefix(std::string prefix) override;
	std::shared_ptr<IPlatformLogger> WithField(std::string key, JsonValue value) override;
	std::shared_ptr<IPlatformLogger> WithFields(const LogFields& fields) override;

	void Log(PlatformLogLevel level, const std::exception_ptr& exception, LogText message, Fields customFields,
		Objects objects) override;

private:
	JsonValue MetadataOf(LogFields fields) const;
	void Write(PlatformLogLevel level, LogMessage message) const;
	void UnhandledExceptionLogger(const std::exception_ptr& exception, bool processIsEnding);

	const Parts parts;
	std::string prefix_;
	mutable std::mutex globalFieldsLock;
	LogFields globalFields;
	Disposables disposables;
};

} // namespace velmora
