#pragma once

#include "velmora/base/events/BindToken.h"

#include <deque>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {
struct LogLine;
}

// The log of a played game, including the player's actions. Distinguishes errors that the test expects from problems.
// It is printed only if LOG=1 is set in the environment.
class PlayLog {
public:
	PlayLog();
	~PlayLog();
	PlayLog(const PlayLog&) = delete;
	PlayLog& operator=(const PlayLog&) = delete;

	void ExpectError(std::string part) { expectedErrors.push_back({std::move(part)}); }
	// For errors that may or may not occur.
	void TolerateError(std::string part) { expectedErrors.push_back({std::move(part), true}); }
	void ExpectRestart() { ++announcedRestarts_; }
	int announcedRestarts() const { return announcedRestarts_; }

	void NoteAction(std::string_view action);
	void NoteRestart(const std::string& reason);
	// Drops all lines, since they are not relevant to later failures.
	void ForgetLines() { lines.clear(); }

	// One line for each problem. Empty if there is none.
	std::string TakeProblems();
	std::string unmetExpectations() const;
	std::string tail() const;

private:
	struct ExpectedError {
		std::string part;
		bool hasCome = false;
	};

	void OnLine(const LogLine& line);
	void Keep(std::string line);

	std::deque<std::string> lines;
	std::vector<ExpectedError> expectedErrors;
	std::string problems;
	std::vector<std::string> restartReasons;
	int announcedRestarts_ = 0;
	int judgedRestarts = 0;
	Token binding;
};
