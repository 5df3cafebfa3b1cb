/*
 * Collects log lines through a callback that refers to this object, so the destructor unbinds it;
 * an empty text matches every line in Count.
 */
#include "kit/RecordingLog.h"

#include <algorithm>

RecordingLog::RecordingLog() : token(Log::lines().Bind([this](const LogLine& line) { lines.push_back(line); })) {
	Log::SetEcho(false);
}

RecordingLog::~RecordingLog() {
	token->Dispose();
	Log::SetEcho(true);
}

int RecordingLog::Count(LogKind kind, std::string_view text) const {
	return static_cast<int>(std::count_if(lines.begin(), lines.end(),
		[&](const LogLine& line) { return line.kind == kind && line.message.find(text) != std::string::npos; }));
}
