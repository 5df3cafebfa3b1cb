#pragma once

#include "velmora/base/Exception.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

#include <string>

namespace critters {

class PreloaderViewController;

// A restart would only fail again.
class EndlessRestartException : public Exception {
public:
	using Exception::Exception;
};

// Restarts the game from the last written save when GameRestartEvent is raised. It covers the screen and loads the
// first scene, which replaces everything. Further events in the same run are ignored.
//
// If one run after another fails early, the configuration service may have sent data with which the game cannot be
// played, so the next run goes without. If that does not help either, the game stops and tells the player.
//
// A run that hangs can only be ended by force. So each start is noted on the disk until the game has run for a while,
// or was left in the usual way.
class GameRestartHandler : public Owned, public IStartHook, public IDisposable {
public:
	explicit GameRestartHandler(PreloaderViewController& preloader) : preloader(preloader) {}

	bool isRestarting() const { return restartTriggered; }
	// True if the last runs have failed before anybody could play.
	static bool isLooping() { return failedRuns >= RunsBeforeShippedData || hasHung; }
	// Throws EndlessRestartException if they have also failed with the shipped configuration.
	static void BeginRun();
	// Restarts only once in a process. Else a clock that swings back and forth would end one run after another.
	static void RestartForClock();
	// For tests, which start the game many times in one process.
	static void ForgetRuns() {
		failedRuns = 0;
		isStartNoted = hasHung = hasRestartedForClock = false;
	}

	void Start() override;
	void Dispose() override { disposables.Dispose(); }

private:
	static constexpr int RunsBeforeShippedData = 3;
	static constexpr int RunsBeforeEnd = 5;

	void OnGameRestart(const std::string& reason);
	static Task<> RestartAsync();
	static Task<> AwaitSuccess();
	static void NoteSuccess();

	PreloaderViewController& preloader;
	Disposables disposables;
	bool restartTriggered = false;
	double startTime = 0; // in game time
	inline static int failedRuns = 0; // short ones in a row, within this process
	inline static bool isStartNoted = false; // that of this process
	inline static bool hasRestartedForClock = false;
	inline static bool hasHung = false; // the processes before this one, or they were killed
};

} // namespace critters
