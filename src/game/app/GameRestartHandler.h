#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class PreloaderViewController;

// Restarts the game from the last written save when GameRestartEvent is raised. It covers the screen and loads the
// first scene, which replaces everything. Further events in the same run are ignored.
class GameRestartHandler : public Owned, public IStartHook, public IDisposable {
public:
	explicit GameRestartHandler(PreloaderViewController& preloader) : preloader(preloader) {}

	bool isRestarting() const { return restartTriggered; }

	void Start() override;
	void Dispose() override { disposables.Dispose(); }

private:
	void OnGameRestart();
	static Task<> RestartAsync();

	PreloaderViewController& preloader;
	Disposables disposables;
	bool restartTriggered = false;
};

} // namespace critters
