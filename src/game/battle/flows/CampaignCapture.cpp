// The part of the campaign flow for captures. The capture timer runs twice: in gameplay time during the fight, then in
// frame time while the player chooses. The capture screen reports a capture; letting the critter go or running out of
// time counts as a normal victory.

#include "game/battle/DefaultBattle.h"
#include "game/battle/flows/DefaultGameFlowController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/data/Economy.h"
#include "game/events/GameRestartEvent.h"
#include "game/rules/IToastFactory.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

// In gameplay seconds: how long the released critter is seen flying away.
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
	if (!infiniteCaptureTime) MustSucceed(CaptureTimeout(simulatedSpeed, timer));
}

Task<> DefaultGameFlowController::CaptureTimeout(bool simulatedSpeed, CancellationToken cancellation) {
	const auto seconds = static_cast<float>(economy.CaptureTimer());
	co_await (simulatedSpeed ? GameplaySimulator::GameplayDelay(seconds, cancellation) : TimeToChoose(cancellation));
	toastFactory.ShowToast("critter_fled_text", ToastLayer::Gameplay);
	CloseWithoutCapture();
	// Otherwise the scene would judge the fleeing critter as a victory while the next battle is being loaded.
	gameStateController->ApplyGameState(GameState::Undefined);
	gameStateController->CaptureTimeout();
	LeaveCaptureMode();
}

Task<> DefaultGameFlowController::TimeToChoose(CancellationToken cancellation) {
	for (double left = economy.CaptureTimer(); left > 0; left -= gameplayCache.captureTimeStep())
		co_await NextFrame(cancellation);
}

void DefaultGameFlowController::CloseWithoutCapture() {
	captureTimeoutTokenSource.Cancel();
	advanceCampaignProgression = gameplayService.WinBattle();
	AdvanceCampaignProgression();
}

Task<> DefaultGameFlowController::TriggerCapture(CancellationToken cancellation) {
	captureTimeoutTokenSource.Cancel();
	co_await gameStateController->CaptureCritterMotion(std::move(cancellation));
	// A restart of the gameplay has already left the capture mode.
	if (!disposed && gameStateController->inCaptureMode()) LeaveCaptureMode();
}

void DefaultGameFlowController::SkipCapture() {
	// Ignores a second tap, which would otherwise win the next battle.
	const std::shared_ptr<DefaultBattle> battle = gameplayCache.GetBattle();
	if (!battle || battle->battleId != captureBattleId) return;
	CloseWithoutCapture();
	MustSucceed(SkipSequence(cinematicTokenSource.Replace({disposeToken()})));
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
	MustSucceed(SetupDefaultBattle());
}

} // namespace critters
