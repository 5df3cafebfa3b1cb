#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class PreloaderViewController;

// Restarts the game from the last written save when GameRestartEvent is raised. It covers the screen and loads the
// first scene, which replaces everything. Further events in the same run are ignored. If one run after another restarts
// early, the configuration service may have sent data with which the game cannot be played, so the next run goes
// without.
class GameRestartHandler : public Owned, public IStartHook, public IDisposable {
public:
	explicit GameRestartHandler(PreloaderViewController& preloader) : preloader(preloader) {}

	bool isRestarting() const { return restartTriggered; }
	// True if the last runs were too short to play.
	static bool isLooping() { return shortRuns >= ShortRunsInLoop; }
	// For tests, which start the game many times in one process.
	static void ForgetRuns() { shortRuns = 0; }

	void Start() override;
	void Dispose() override { disposables.Dispose(); }

private:
	static constexpr int ShortRunsInLoop = 3;

	void OnGameRestart();
	static Task<> RestartAsync();

	PreloaderViewController& preloader;
	Disposables disposables;
	bool restartTriggered = false;
	double startTime = 0; // in game time
	inline static int shortRuns = 0; // in a row, within this process
};

} // namespace critters
