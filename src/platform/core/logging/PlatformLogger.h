#pragma once

#include "base/events/Disposables.h"
#include "platform/core/logging/LocalLogger.h"

#include <mutex>

namespace Velmora {

class IFormatter;
class IPlatformIdentification;
class IPlatformThreading;
struct LogMessage;

// The root of the platform's loggers. It filters by level, adds the global fields and writes each line on the main
// thread, with the app, the player and the session it belongs to. Its fields and prefix apply to every line of every
// logger below it. Until it is disposed it also reports each failure that nobody handled.
class PlatformLogger : public Owned, public IPlatformLogger, public IDisposable {
public:
	// The identification and the threading hold loggers themselves, and outlive the lines that are worth writing.
	struct Parts {
		std::weak_ptr<IPlatformIdentification> identification;
		std::weak_ptr<IPlatformThreading> threading;
		PlatformLogLevel logLevel = PlatformLogLevel::Info;
		std::shared_ptr<ILocalLogger> localLogger; // without one nothing is written
		std::shared_ptr<IFormatter> formatter;
		std::string sessionId;
	};
	// PlatformLoggerBuilder knows the usual parts.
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

} // namespace Velmora
