#pragma once

#include "velmora/engine/Log.h"

#include <string_view>
#include <vector>

// Records all logged lines while it exists, and keeps them out of the test's output.
class RecordingLog {
public:
	RecordingLog();
	RecordingLog(const RecordingLog&) = delete;
	RecordingLog& operator=(const RecordingLog&) = delete;
	~RecordingLog();

	// The number of lines of this kind that contain the text.
	int Count(LogKind kind, std::string_view text = {}) const;
	bool Has(LogKind kind, std::string_view text = {}) const { return Count(kind, text) > 0; }

	std::vector<LogLine> lines;

private:
	Token token;
};
