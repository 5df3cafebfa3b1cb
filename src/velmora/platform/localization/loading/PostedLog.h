#pragma once

#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/tasks/MainThread.h"

namespace velmora::LocalizationInternal {

// A logger for code that may run on other threads. Lines are written at the main thread's next update point, in order,
// prefixed with the class name.
struct PostedLog {
	void Information(std::string_view message) const { Post(LogKind::Information, message); }
	void Warning(std::string_view message) const { Post(LogKind::Warning, message); }
	void Error(std::string_view message) const { Post(LogKind::Error, message); }

	void Post(LogKind kind, std::string_view message) const {
		MainThread::Post([line = LogLine{kind, Format("[{0}] {1}", className, message), {}}] { Log::Write(line); });
	}

	const char* className;
};

} // namespace velmora::LocalizationInternal
