#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/core/logging/LogFields.h"

#include <exception>
#include <initializer_list>
#include <memory>
#include <source_location>

namespace velmora {

ENUM(PlatformLogLevel, Suppress = -1, Fatal, Error, Warn, Info, Debug, Trace);

// A log message with its source location, which the compiler fills in at the call.
struct LogText {
	template<class T>
		requires std::is_convertible_v<const T&, std::string_view>
	LogText(const T& text, std::source_location where = std::source_location::current()) : text(text), where(where) {}

	std::string_view text;
	std::source_location where;
};

// A structured logger. Each component makes a child of its own with Extend and gives it a prefix and fields;
// WithPrefix, WithField and WithFields change the logger on which they are called and return it. Messages may hold
// placeholders such as {0}, filled from `objects`.
class IPlatformLogger {
public:
	using Fields = const LogFields&;
	using Objects = std::initializer_list<FormatValue>;

	virtual ~IPlatformLogger() = default;

	virtual PlatformLogLevel logLevel() const = 0;
	virtual const std::string& prefix() const = 0;
	virtual std::shared_ptr<IPlatformLogger> Extend() = 0;
	virtual std::shared_ptr<IPlatformLogger> WithPrefix(std::string prefix) = 0;
	virtual std::shared_ptr<IPlatformLogger> WithField(std::string key, JsonValue value) = 0;
	virtual std::shared_ptr<IPlatformLogger> WithFields(const LogFields& fields) = 0;

	void LogTrace(LogText message, Fields customFields = {}, Objects objects = {}) {
		Log(PlatformLogLevel::Trace, nullptr, message, customFields, objects);
	}
	void LogDebug(LogText message, Fields customFields = {}, Objects objects = {}) {
		Log(PlatformLogLevel::Debug, nullptr, message, customFields, objects);
	}
	void LogInfo(LogText message, Fields customFields = {}, Objects objects = {}) {
		Log(PlatformLogLevel::Info, nullptr, message, customFields, objects);
	}
	void LogWarning(LogText message, Fields customFields = {}, Objects objects = {}) {
		Log(PlatformLogLevel::Warn, nullptr, message, customFields, objects);
	}
	void LogError(LogText message, Fields customFields = {}, Objects objects = {}) {
		Log(PlatformLogLevel::Error, nullptr, message, customFields, objects);
	}
	void LogFatal(LogText message, Fields customFields = {}, Objects objects = {}) {
		Log(PlatformLogLevel::Fatal, nullptr, message, customFields, objects);
	}
	void LogWarning(
		const std::exception_ptr& exception, LogText message, Fields customFields = {}, Objects objects = {}) {
		Log(PlatformLogLevel::Warn, exception, message, customFields, objects);
	}
	void LogError(
		const std::exception_ptr& exception, LogText message, Fields customFields = {}, Objects objects = {}) {
		Log(PlatformLogLevel::Error, exception, message, customFields, objects);
	}
	void LogFatal(
		const std::exception_ptr& exception, LogText message, Fields customFields = {}, Objects objects = {}) {
		Log(PlatformLogLevel::Fatal, exception, message, customFields, objects);
	}

	virtual void Log(PlatformLogLevel level, const std::exception_ptr& exception, LogText message, Fields customFields,
		Objects objects) = 0;
};

} // namespace velmora
