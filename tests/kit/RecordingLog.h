#pragma once

#include "engine/Log.h"

#include <string_view>
#include <vector>

// Remembers the log's lines while this object lives, and keeps them off the test's output.
class RecordingLog {
public:
	RecordingLog();
	RecordingLog(const RecordingLog&) = delete;
	RecordingLog& operator=(const RecordingLog&) = delete;
	~RecordingLog();

	// How many lines of this kind contain the text.
	int Count(LogKind kind, std::string_view text = {}) const;
	bool Has(LogKind kind, std::string_view text = {}) const { return Count(kind, text) > 0; }

	std::vector<LogLine> lines;

private:
	Token token;
};
