/*
 * Judges the game's log while the game is played. A logged line goes through OnLine, which keeps a
 * shortened copy for the tail and adds the full message to the problems if it is one that nobody
 * announced. Errors must be announced before they are logged, since a line is judged once, on
 * arrival. Restarts are only collected, and judged when TakeProblems hands the text over and
 * empties it.
 */
#include "kit/PlayLog.h"

#include "velmora/engine/Log.h"

#include <cstdlib>

namespace {

constexpr std::size_t TailLength = 20;

// A start without reachable services logs a failed sign-in, which is expected.
bool IsOfflineNotice(const LogLine& line) {
	return line.message.starts_with("[HandleAuthentication") && line.message.contains("ConnectionError");
}

bool IsProblem(const LogLine& line) {
	if (IsOfflineNotice(line)) return false;
	return line.kind == LogKind::Error || line.kind == LogKind::Exception ||

		line.message.starts_with("There is no picture");
}

} // namespace

PlayLog::PlayLog() : binding(Log::lines().Bind([this](const LogLine& line) { OnLine(line); })) {
	Log::SetEcho(std::getenv("LOG") != nullptr);
}

PlayLog::~PlayLog() {
	binding->Dispose();
	Log::SetEcho(true);
}

void PlayLog::OnLine(const LogLine& line) {
	// The platform appends a JSON report to its warnings.
	Keep(line.message.substr(0, line.message.find("\n{")));
	if (!IsProblem(line)) return;
	bool isAnnounced = false;
	// There is no early exit, because one line can fulfil several expectations.
	for (ExpectedError& expected : expectedErrors) {
		if (line.message.contains(expected.part)) isAnnounced = expected.hasCome = true;
	}
	if (!isAnnounced) problems += "The game logged: " + line.message + "\n";
}

void PlayLog::Keep(std::string line) {
	lines.push_back(std::move(line));
	if (lines.size() > TailLength) lines.pop_front();
}

void PlayLog::NoteAction(std::string_view action) { Log::Information("> " + std::string(action)); }

void PlayLog::NoteRestart(const std::string& reason) { restartReasons.push_back(reason); }

std::string PlayLog::TakeProblems() {
	// Restarts are matched by order, not by reason: with one announced and two noted, the first is
	// skipped and the second reported. The counter outlives the call, so none is reported twice.
	for (; judgedRestarts < std::ssize(restartReasons); ++judgedRestarts) {
		if (judgedRestarts < announcedRestarts_) continue;
		problems += "The game restarts: " + restartReasons[judgedRestarts] + "\n";
	}
	return std::exchange(problems, {});
}

std::string PlayLog::unmetExpectations() const {
	std::string unmet;
	for (const ExpectedError& expected : expectedErrors) {
		if (!expected.hasCome) unmet += "The announced error never came: " + expected.part + "\n";
	}
	if (announcedRestarts_ > std::ssize(restartReasons)) unmet += "An announced restart never came\n";
	return unmet;
}

std::string PlayLog::tail() const {
	std::string text = "\nThe end of the log:\n";
	for (const std::string& line : lines) text += "  " + line + "\n";
	return text;
}
