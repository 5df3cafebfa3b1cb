#pragma once

#include "velmora/base/events/BindableEvent.h"

#include <functional>
#include <string>
#include <string_view>

namespace velmora {

class Object;

enum class LogKind { Information, Warning, Error, Exception };

struct LogLine {
	LogKind kind;
	std::string message;
	std::string stack;
};

// The engine's log. Lines may come from any thread and keep their order. Each is also raised as an event on the main
// thread, where crash reporters and tests listen; handlers may log themselves.
class Log {
public:
	// With a scene object, its path is appended to the line.
	static void Information(std::string_view message, const Object* about = nullptr);
	static void Warning(std::string_view message, const Object* about = nullptr);
	static void Error(std::string_view message, const Object* about = nullptr);
	// For an unhandled exception. Cancellation is not a failure and is not logged.
	static void Exception(const std::exception_ptr& exception, std::string_view where = {});
	static void Write(LogLine line);

	static IEventBinder<LogLine>& lines();

	// Raised for each unhandled exception of a task, callback or frame phase, and for the one that terminates the
	// process.
	struct Escape {
		std::exception_ptr exception;
		bool processIsEnding;
	};
	static IEventBinder<Escape>& escapes();

	// An exception barrier: whatever the function throws is logged, and the game goes on. False when it threw.
	template<class Function>
	static bool Guard(std::string_view where, Function&& function) noexcept {
		try {
			function();
			return true;
		} catch (...) {
			Escaped(std::current_exception(), where);
			return false;
		}
	}
	static void Escaped(
		const std::exception_ptr& exception, std::string_view where, bool processIsEnding = false) noexcept;

	// Whether lines also go to the standard error stream; tests that provoke failures switch it off.
	static void SetEcho(bool echo);
};

} // namespace velmora
