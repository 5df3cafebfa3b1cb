#pragma once

#include "base/events/Disposables.h"
#include "engine/injection/Container.h"
#include "engine/tasks/Task.h"

class PreloaderViewController;

// Starts the game anew from its last written save when it is asked to, once in each run of the game: covers the screen
// and loads the first scene, which takes the place of everything.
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
