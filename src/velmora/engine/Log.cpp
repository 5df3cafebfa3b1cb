/*
 * Prints log lines on the thread that writes them and delivers them to listeners on the main
 * thread. Write prints and queues a line under one lock, then RaiseWaiting empties the queue,
 * either directly or as work posted to the main thread. Exceptions are first flattened into one
 * line, and escaped ones also raise an event of their own.
 */
#include "velmora/engine/Log.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Console.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/MainThread.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace velmora {

namespace {

std::atomic<bool> echoes = true;

// The log outlives every run of the game, and the process's last objects may still write to it.
struct Sinks {
	std::mutex lock;
	std::vector<LogLine> waiting; // queued for the main thread, in printed order
	// Needs no lock, since RaiseWaiting runs only on the main thread.
	bool raises = false;
	BindableEvent<LogLine> lines{true};
	BindableEvent<Log::Escape> escapes{true};
};

Sinks& TheSinks() {
	static auto* sinks = new Sinks;
	return *sinks;
}

// A handler that throws must not take down the code that logged.
template<class T>
void Raise(BindableEvent<T>& event, T value) noexcept {
	try {
		event.Set(std::move(value));
	} catch (...) {
		std::fprintf(stderr, "[exception] a handler of the log failed\n");
	}
}

void RaiseWaiting() {
	auto& sinks = TheSinks();
	// Re-entrancy: what a handler logs is raised after all handlers have seen the current line.
	if (std::exchange(sinks.raises, true)) return;
	std::vector<LogLine> due;
	// Repeats until a pass finds the queue empty, as handlers may log more lines, whose own call
	// to RaiseWaiting returns at once.
	do {
		due.clear();
		{
			// Held only for the swap. A handler that logs takes this same lock in Write, and would
			// deadlock if it were still held while handlers run.
			std::lock_guard guard(sinks.lock);
			due.swap(sinks.waiting);
		}
		for (auto& line : due) Raise(sinks.lines, std::move(line));
	} while (!due.empty());
	sinks.raises = false;
}

void WriteAbout(LogKind kind, std::string_view message, const Object* about) {
	std::string text(message);
	if (about) text += " (" + about->path() + ")";
	Log::Write({kind, std::move(text), {}});
}

}  // namespace

void Log::Information(std::string_view message, const Object* about) {
	WriteAbout(LogKind::Information, message, about);
}

void Log::Warning(std::string_view message, const Object* about) { WriteAbout(LogKind::Warning, message, about); }

void Log::Error(std::string_view message, const Object* about) { WriteAbout(LogKind::Error, message, about); }

void Log::Exception(const std::exception_ptr& exception, std::string_view where) {
	// Cancellation is not a failure and leaves no line.
	if (!exception || IsCancelled(exception)) return;
	std::string message(where);
	if (!message.empty()) message += " failed: ";
	std::string stack;
	// Walks from the outermost exception to its innermost cause, giving a message such as "Loading
	// failed: A: x <- B: y", with the stacks joined in the same order.
	for (auto each = exception; each; each = InnerOf(each)) {
		auto text = Describe(each);
		if (each != exception) message += " <- ";
		message += text.typeName + ": " + text.message;
		stack += text.stack;
	}
	Write({LogKind::Exception, std::move(message), std::move(stack)});
}

void Log::Write(LogLine line) {
	{
		auto& sinks = TheSinks();
		std::lock_guard guard(sinks.lock);
		// Printed inside the lock, so that lines from several threads are queued in the order they
		// appear.
		if (echoes) Console::Print(line);
		sinks.waiting.push_back(std::move(line));
	}
	if (MainThread::isCurrent())
		RaiseWaiting();
	else
		MainThread::Post(&RaiseWaiting);
}

IEventBinder<LogLine>& Log::lines() { return TheSinks().lines; }

IEventBinder<Log::Escape>& Log::escapes() { return TheSinks().escapes; }

void Log::Escaped(const std::exception_ptr& exception, std::string_view where, bool processIsEnding) noexcept {
	if (IsCancelled(exception)) return;
	Exception(exception, where);
	// Captures by value, because on another thread this runs after Escaped has returned. The
	// exception is logged first in either case.
	auto raise = [=] { Raise(TheSinks().escapes, {exception, processIsEnding}); };
	if (MainThread::isCurrent())
		raise();
	else
		MainThread::Post(raise);
}

// Affects printing only; listeners still get each line.
void Log::SetEcho(bool echo) { echoes = echo; }

} // namespace velmora
