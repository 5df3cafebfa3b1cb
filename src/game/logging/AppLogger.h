#pragma once

#include "base/collections/OrderedMap.h"

#include <concepts>
#include <exception>
#include <memory>
#include <string>
#include <string_view>

// Receives what the game logs: a crash reporter, the engine's console, a test.
class BaseAppLogger {
public:
	virtual ~BaseAppLogger() = default;
	virtual void Debug(const std::string& message) = 0;
	virtual void BreadCrumb(const std::string& message) = 0;
	virtual void Warn(const std::string& message) = 0;
	virtual void Error(const std::string& message) = 0;
	virtual void Exception(const std::exception_ptr& exception) = 0;
};

// The log of all game code. Each text is stamped with the function and line that wrote it and goes to every sink;
// without a sink nothing happens. Sinks are added while the game starts and stay for the life of the process, across
// restarts, so that no crash goes unreported. In a lambda, pass the name of the function around it.
class AppLogger {
public:
	static void Debug(std::string_view message, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
	static void BreadCrumb(
		std::string_view message, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
	static void Warn(std::string_view message, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
	static void Error(std::string_view message, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());

	// The data becomes a breadcrumb before the exception.
	static void Exception(
		const std::exception_ptr& exception, const OrderedMap<std::string, std::string>* data = nullptr);
	template<std::derived_from<std::exception> E>
	static void Exception(const E& exception) {
		Exception(std::make_exception_ptr(exception));
	}

	// One sink of each class; a second one is dropped.
	static void AddLogger(std::shared_ptr<BaseAppLogger> logger);

	static std::string FormatLog(std::string_view message, std::string_view caller, int line);

private:
	static void AggregateBreadcrumbs(const OrderedMap<std::string, std::string>& data);
};
