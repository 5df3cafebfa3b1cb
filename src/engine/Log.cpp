/*
 * Writes log lines to stderr, if echoing is on, and hands them to the subscribers of lines. The
 * echo happens at once on the calling thread, but the event is raised on the main thread only, so
 * a line from another thread reaches its subscribers later, when the posted call runs. Escaped
 * logs an exception the same way and then raises an event of its own for it.
 */
#include "engine/Log.h"

#include "base/Exception.h"
#include "engine/MainThread.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace {

std::atomic<bool> echoes = true;

// The log outlives every run of the game, and the process's last objects may still write to it.
struct Sinks {
	std::mutex console;
	BindableEvent<LogLine> lines{true};
	BindableEvent<Log::Escape> escapes{true};
};

Sinks& TheSinks() {
	static auto* sinks = new Sinks;
	return *sinks;
}

const char* NameOf(LogKind kind) {
	switch (kind) {
		case LogKind::Information: return "info";
		case LogKind::Warning: return "warning";
		case LogKind::Error: return "error";
		case LogKind::Exception: return "exception";
	}
	return "";
}

}  // namespace

void Log::Information(std::string_view message) {
	Write({LogKind::Information, std::string(message), {}});
}

void Log::Warning(std::string_view message) {
	Write({LogKind::Warning, std::string(message), {}});
}

void Log::Error(std::string_view message) {
	Write({LogKind::Error, std::string(message), {}});
}

void Log::Exception(const std::exception_ptr& exception, std::string_view where) {
	// A cancelled task is no failure, so it leaves no line.
	if (!exception || IsCancelled(exception)) return;
	std::string message(where);
	if (!message.empty()) message += " failed: ";
	std::string stack;
	// Goes from the outermost exception to the innermost: with "loading" as the place, A around B
	// gives "loading failed: A: x <- B: y".
	for (auto each = exception; each; each = InnerOf(each)) {
		auto text = Describe(each);
		if (each != exception) message += " <- ";
		message += text.typeName + ": " + text.message;
		stack += text.stack;
	}
	Write({LogKind::Exception, std::move(message), std::move(stack)});
}

void Log::Write(LogLine line) {
	auto& sinks = TheSinks();
	if (echoes) {
		std::lock_guard guard(sinks.console);
		std::fprintf(stderr, "[%s] %s\n", NameOf(line.kind), line.message.c_str());
	}
	if (!MainThread::isCurrent()) {
		MainThread::Post([line = std::move(line)] { TheSinks().lines.Set(line); });
		return;
	}
	sinks.lines.Set(std::move(line));
}

IEventBinder<LogLine>& Log::lines() {
	return TheSinks().lines;
}

IEventBinder<Log::Escape>& Log::escapes() {
	return TheSinks().escapes;
}

void Log::Escaped(const std::exception_ptr& exception, std::string_view where, bool processIsEnding) noexcept {
	if (IsCancelled(exception)) return;
	// A handler of the log that fails itself must not end the game either.
	try {
		Exception(exception, where);
		// Captures copies, because the posted call may run after the caller's exception and
		// arguments are gone.
		auto raise = [=] { TheSinks().escapes.Set({exception, processIsEnding}); };
		if (MainThread::isCurrent()) raise();
		else MainThread::Post(raise);
	} catch (...) {
		std::fprintf(stderr, "[exception] a handler of the log failed\n");
	}
}

void Log::SetEcho(bool echo) {
	echoes = echo;
}
