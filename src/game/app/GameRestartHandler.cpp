#include "game/app/GameRestartHandler.h"

#include "game/app/SceneNames.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/events/GameRestartEvent.h"
#include "game/events/ViewControllerLeakCheckEvent.h"
#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/shell/PreloaderViewController.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/tasks/Waits.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace critters {

namespace {

constexpr int FramesBeforeRestart = 3; // the time for the loading screen to appear

} // namespace

void GameRestartHandler::BeginRun() {
	const bool isPlayersStart = !failures;
	if (isPlayersStart) failures = RememberedFailures();
	const bool hasFailed = LocalPersistenceDevice::isRunOpen();
	if (hasFailed) {
		failures = std::min(*failures + 1, FailuresBeforeEnd);
		LocalPersistenceDevice::SetFailures(*failures, DateTime::UtcNow());
	}
	const bool isHopeless = hasFailed && !isPlayersStart && *failures == FailuresBeforeEnd;
	LocalPersistenceDevice::SetRunOpen(!isHopeless); // nothing can fail behind the message
	if (isHopeless)
		throw EndlessRestartException("The game fails again and again, also with the shipped configuration");
}

// No more than lead to the shipped configuration, or the service would be ignored long after a mend. Each hour since
// the last one has forgiven one. The device's clock may have been set back.
std::int32_t GameRestartHandler::RememberedFailures() {
	const TimeSpan since = DateTime::UtcNow() - LocalPersistenceDevice::lastFailure();
	const std::int32_t remembered = std::min(LocalPersistenceDevice::failures(), FailuresBeforeShippedData);
	return std::max(remembered - std::abs(CutToWhole(since.totalHours())), 0);
}

void GameRestartHandler::Start() {
	disposables.Add(GameRestartEvent::Bind(this, &GameRestartHandler::OnGameRestart));
	disposables.Add(AppStateChangedEvent::Bind(this, [this](ApplicationState state) {
		if (!restartTriggered) LocalPersistenceDevice::SetRunOpen(state != ApplicationState::Paused);
	}));
}

void GameRestartHandler::RestartForClock() {
	if (!std::exchange(hasRestartedForClock, true)) GameRestartEvent::Trigger(RestartReason::ClockSetBack);
}

void GameRestartHandler::OnGameRestart(RestartReason reason) {
	if (std::exchange(restartTriggered, true)) return;
	LocalPersistenceDevice::SetRunOpen(reason == RestartReason::Failure);
	preloader.Show();
	RestartAsync(reason).Forget();
}

Task<> GameRestartHandler::RestartAsync(RestartReason reason) {
	ViewControllerLeakCheckEvent::Dispose();
	AppLogger::BreadCrumb(Format("Restarting game: {0}", reason), "RestartAsync");
	for (int frame = 0; frame < FramesBeforeRestart; ++frame) co_await NextFrame();
	Scenes::Load(SceneNames::Boot);
}

} // namespace critters
