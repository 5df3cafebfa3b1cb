/*
 * Filters log lines by level and writes them to standard error.
 */
#include "velmora/engine/Console.h"

#include <atomic>
#include <cstdio>

namespace velmora {

namespace {

// Atomic, as Log::Write prints on whichever thread logs.
std::atomic<LogKind> minimumLevel = LogKind::Information;

const char* NameOf(LogKind kind) {
	switch (kind) {
	case LogKind::Information: return "info";
	case LogKind::Warning: return "warning";
	case LogKind::Error: return "error";
	case LogKind::Exception: return "exception";
	}
	return "";
}

} // namespace

void Console::SetMinimumLevel(LogKind level) { minimumLevel = level; }

void Console::Print(const LogLine& line) {
	// Compares the enumerators' values, so their order decides what a level lets through.
	if (line.kind >= minimumLevel) std::fprintf(stderr, "[%s] %s\n", NameOf(line.kind), line.message.c_str());
}

} // namespace velmora
