#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <concepts>
#include <exception>
#include <memory>
#include <string>
#include <string_view>

namespace critters {

// A log sink, for example the console or a crash reporter.
class BaseAppLogger {
public:
	virtual ~BaseAppLogger() = default;
	virtual void Debug(const std::string& message) = 0;
	virtual void BreadCrumb(const std::string& message) = 0;
	virtual void Warn(const std::string& message) = 0;
	virtual void Error(const std::string& message) = 0;
	virtual void Exception(const std::exception_ptr& exception) = 0;
};

// The log of the game. Each message contains the function and the line that logged it, and goes to all sinks. Sinks are
// added at the start of the game and exist until the process ends, so that crashes during a restart are reported too.
// In a lambda, pass the name of the surrounding function.
//
// Some views write to the engine's Log instead, when their template lacks a part. The crash reporter does not see that.
class AppLogger {
public:
	static void Debug(std::string_view message, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
	static void BreadCrumb(
		std::string_view message, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
	static void Warn(std::string_view message, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
	static void Error(std::string_view message, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());

	// The data is logged as a breadcrumb before the exception.
	static void Exception(
		const std::exception_ptr& exception, const OrderedMap<std::string, std::string>* data = nullptr);
	template<std::derived_from<std::exception> E>
	static void Exception(const E& exception) {
		Exception(std::make_exception_ptr(exception));
	}

	// Ignores a second sink of the same class.
	static void AddLogger(std::shared_ptr<BaseAppLogger> logger);

	static std::string FormatLog(std::string_view message, std::string_view caller, int line);

private:
	static void AggregateBreadcrumbs(const OrderedMap<std::string, std::string>& data);
};

} // namespace critters
