#include "game/app/GameRestartHandler.h"

#include "game/app/SceneNames.h"
#include "game/events/GameRestartEvent.h"
#include "game/events/ViewControllerLeakCheckEvent.h"
#include "game/logging/AppLogger.h"
#include "game/shell/PreloaderViewController.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr int FramesBeforeRestart = 3; // the time for the loading screen to appear

} // namespace

void GameRestartHandler::Start() { disposables.Add(GameRestartEvent::Bind(this, &GameRestartHandler::OnGameRestart)); }

void GameRestartHandler::OnGameRestart() {
	if (restartTriggered) return;
	restartTriggered = true;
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
