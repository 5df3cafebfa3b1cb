#include "game/app/GameRestartHandler.h"

#include "game/app/GameScope.h"
#include "game/app/SceneNames.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/events/GameRestartEvent.h"
#include "game/events/ViewControllerLeakCheckEvent.h"
#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/shell/PreloaderViewController.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/tasks/Waits.h"

#include <utility>

namespace critters {

namespace {

constexpr int FramesBeforeRestart = 3; // the time for the loading screen to appear
constexpr double ShortRun = 30;        // seconds, from the loading screen to the first battles

} // namespace

void GameRestartHandler::Start() {
	startTime = Clock().gameTime;
	disposables.Add(GameRestartEvent::Bind(this, &GameRestartHandler::OnGameRestart));
	disposables.Add(AppStateChangedEvent::Bind(this, [](ApplicationState state) {
		if (state == ApplicationState::Paused) NoteSuccess();
	}));
	AwaitSuccess().Forget();
}

void GameRestartHandler::BeginRun() {
	if (failedRuns >= RunsBeforeEnd)
		throw EndlessRestartException("The game fails again and again, also with the shipped configuration");
	if (std::exchange(isStartNoted, true)) return;
	const std::int32_t unfinished = LocalPersistenceDevice::unfinishedStarts();
	hasHung = unfinished >= RunsBeforeShippedData;
	LocalPersistenceDevice::SetUnfinishedStarts(unfinished + 1);
}

void GameRestartHandler::RestartForClock() {
	if (!std::exchange(hasRestartedForClock, true)) GameRestartEvent::Trigger("The clock was set back");
}

Task<> GameRestartHandler::AwaitSuccess() {
	co_await Delay(ShortRun);
	NoteSuccess();
}

// What the service sends may be as bad the next time. Then one more failure suffices.
void GameRestartHandler::NoteSuccess() {
	LocalPersistenceDevice::SetUnfinishedStarts(hasHung ? RunsBeforeShippedData - 1 : 0);
}

void GameRestartHandler::OnGameRestart(const std::string& reason) {
	if (restartTriggered) return;
	restartTriggered = true;
	// On a very slow device, a start may fail late.
	if (GameScope::IsGameUp() && Clock().gameTime - startTime >= ShortRun)
		failedRuns = 0;
	else if (reason.starts_with(GameRestartEvent::ServiceFailure))
		++failedRuns;
	preloader.Show();
	RestartAsync().Forget();
}

Task<> GameRestartHandler::RestartAsync() {
	ViewControllerLeakCheckEvent::Dispose();
	AppLogger::BreadCrumb("Restarting game", "RestartAsync");
	for (int frame = 0; frame < FramesBeforeRestart; ++frame) co_await NextFrame();
	Scenes::Load(SceneNames::Boot);
}

} // namespace critters
