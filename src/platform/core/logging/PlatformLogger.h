#pragma once

#include "base/Disposables.h"
#include "platform/core/logging/LocalLogger.h"
#include "platform/core/logging/PlatformLoggerOptions.h"

#include <mutex>

namespace Velmora {

class IPlatformIdentification;
class IPlatformThreading;
struct LogMessage;

// The root of the platform's loggers. It filters by level, adds the global fields and writes each line on the main
// thread, with the app, the player and the session it belongs to. Its fields and prefix apply to every line of every
// logger below it. Until it is disposed it also reports each failure that nobody handled.
class PlatformLogger : public Owned, public IPlatformLogger, public IDisposable {
public:
	PlatformLogger(std::weak_ptr<IPlatformIdentification> identification, std::weak_ptr<IPlatformThreading> threading,
		PlatformLoggerOptions options = {},
		std::shared_ptr<ILocalLogger> localLogger = std::make_shared<LocalLogger>());
	void Dispose() override { disposables.Dispose(); }

	// One for the whole process: it tells which lines belong to one run of the app, restarts of the game included.
	static const std::string& SessionId();

	PlatformLogLevel logLevel() const override { return options.logLevel; }
	const std::string& prefix() const override { return prefix_; }
	std::shared_ptr<IPlatformLogger> Extend() override;
	std::shared_ptr<IPlatformLogger> WithPrefix(std::string prefix) override;
	std::shared_ptr<IPlatformLogger> WithField(std::string key, JsonValue value) override;
	std::shared_ptr<IPlatformLogger> WithFields(const LogFields& fields) override;

	void Log(PlatformLogLevel level, const std::exception_ptr& exception, LogText message, Fields customFields,
		Objects objects) override;

private:
	JsonValue MetadataOf(LogFields fields) const;
	void Write(PlatformLogLevel level, LogMessage& line);
	void UnhandledExceptionLogger(const std::exception_ptr& exception, bool processIsEnding);

	// They hold loggers themselves, and outlive the lines that are worth writing.
	const std::weak_ptr<IPlatformIdentification> identification;
	const std::weak_ptr<IPlatformThreading> threading;
	const PlatformLoggerOptions options;
	const std::shared_ptr<ILocalLogger> localLogger;
	std::string prefix_;
	mutable std::mutex globalFieldsLock;
	LogFields globalFields;
	Disposables disposables;
};

} // namespace Velmora
