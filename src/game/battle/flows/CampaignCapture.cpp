// The fight for a wild critter. Its timer runs twice: in gameplay time for the fight, then in frame time for the
// player's choice. A capture is reported by the capture screen; giving up and running out of time count as a plain win.

#include "engine/tasks/TaskGroups.h"
#include "game/battle/DefaultBattle.h"
#include "game/battle/flows/DefaultGameFlowController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/data/Economy.h"
#include "game/rules/IToastFactory.h"

namespace {

// In gameplay seconds: how long the critter that was let go is seen flying.
constexpr float SkipSeconds = 2;

} // namespace

void DefaultGameFlowController::OpenCaptureWindow() {
	gameStateController->ApplyGameState(GameState::Capturing);
	gameplayCache.TriggerVictory(BattleType::Capture);
	TriggerCaptureTimeout(false);
	gameplayCache.TriggerEnterCaptureMode();
}

void DefaultGameFlowController::TriggerCaptureTimeout(bool simulatedSpeed) {
	const CancellationToken timer = captureTimeoutTokenSource.Replace({disposeToken()});
	if (!infiniteCaptureTime) CaptureTimeout(simulatedSpeed, timer).Forget();
}

Task<> DefaultGameFlowController::CaptureTimeout(bool simulatedSpeed, CancellationToken cancellation) {
	const auto seconds = static_cast<float>(economy.CaptureTimer());
	co_await (simulatedSpeed ? GameplaySimulator::GameplayDelay(seconds, cancellation) : After(seconds, cancellation));
	toastFactory.ShowToast("critter_fled_text", ToastLayer::Gameplay);
	CloseWithoutCapture();
	// While the next battle is fetched, the scene must not take the critter's flight for a victory.
	gameStateController->ApplyGameState(GameState::Undefined);
	gameStateController->CaptureTimeout();
	LeaveCaptureMode();
}

void DefaultGameFlowController::CloseWithoutCapture() {
	captureTimeoutTokenSource.Cancel();
	advanceCampaignProgression = gameplayService.WinBattle();
	AdvanceCampaignProgression();
}

Task<> DefaultGameFlowController::TriggerCapture(CancellationToken cancellation) {
	captureTimeoutTokenSource.Cancel();
	co_await gameStateController->CaptureCritterMotion(std::move(cancellation));
	// A restart meanwhile has moved on by itself.
	if (!disposed && gameStateController->inCaptureMode()) LeaveCaptureMode();
}

void DefaultGameFlowController::SkipCapture() {
	// A second tap must not win the next battle as well.
	const std::shared_ptr<DefaultBattle> battle = gameplayCache.GetBattle();
	if (!battle || battle->battleId != captureBattleId) return;
	CloseWithoutCapture();
	SkipSequence(cinematicTokenSource.Replace({disposeToken()})).Forget();
}

Task<> DefaultGameFlowController::SkipSequence(CancellationToken cancellation) {
	if (gameStateController->gameState() != GameState::Capturing)
		gameStateController->ApplyGameState(GameState::Undefined);
	gameStateController->SkipCapture();
	co_await GameplaySimulator::GameplayDelay(SkipSeconds, std::move(cancellation));
	LeaveCaptureMode();
}

void DefaultGameFlowController::LeaveCaptureMode() {
	gameStateController->ExitCaptureMode();
	gameplayCache.TriggerExitCaptureMode();
	SetupDefaultBattle().Forget();
}
