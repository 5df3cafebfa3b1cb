#pragma once

#include "game/events/GameRestartEvent.h"
#include "velmora/base/Exception.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

#include <optional>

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
// A run has failed if a failure has restarted it, or if it was ended by force, as one that hangs. Three failures lead
// to the shipped configuration, and six to a message in place of the next restart. They are forgiven only between two
// starts by the player, one for each hour: a restart forgives nothing, so that a late fault cannot repeat for ever.
class GameRestartHandler : public Owned, public IStartHook, public IDisposable {
public:
	explicit GameRestartHandler(PreloaderViewController& preloader) : preloader(preloader) {}

	// Notes whether the run before this one has failed. Throws EndlessRestartException if a restart would not help.
	static void BeginRun();
	// What the configuration service sends may be the cause of the failures.
	static bool needsShippedConfiguration() { return failures >= FailuresBeforeShippedData; }
	// Restarts only once in a process. Else a clock that swings back and forth would end one run after another.
	static void RestartForClock();
	// For tests, which start the game many times in one process.
	static void ForgetProcess() {
		failures.reset();
		hasRestartedForClock = false;
	}

	bool isRestarting() const { return restartTriggered; }
	void Start() override;
	void Dispose() override { disposables.Dispose(); }

private:
	static constexpr std::int32_t FailuresBeforeShippedData = 3;
	static constexpr std::int32_t FailuresBeforeEnd = 6;

	static std::int32_t RememberedFailures();
	void OnGameRestart(RestartReason reason);
	static Task<> RestartAsync(RestartReason reason);

	PreloaderViewController& preloader;
	Disposables disposables;
	bool restartTriggered = false;
	inline static std::optional<std::int32_t> failures; // none before the first run of this process
	inline static bool hasRestartedForClock = false;
};

} // namespace critters
