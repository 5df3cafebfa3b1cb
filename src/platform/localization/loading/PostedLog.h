#pragma once

#include "base/text/Format.h"
#include "engine/Log.h"
#include "engine/tasks/MainThread.h"

namespace Velmora::LocalizationInternal {

// The log of one class of the loading steps. Its lines are written on the main thread at the next update point, in the
// order in which they were posted, with the class's name in front.
struct PostedLog {
	void Information(std::string_view message) const { Post(LogKind::Information, message); }
	void Warning(std::string_view message) const { Post(LogKind::Warning, message); }
	void Error(std::string_view message) const { Post(LogKind::Error, message); }

	void Post(LogKind kind, std::string_view message) const {
		MainThread::Post([line = LogLine{kind, Format("[{0}] {1}", className, message), {}}] { Log::Write(line); });
	}

	const char* className;
};

} // namespace Velmora::LocalizationInternal
