// The part of the campaign flow that leads from a defeated boss to the next stage: along the road, or through a portal
// to the next area. A cancelled transition ends without an exception, so each one is followed by a check of the token.

#include "game/battle/flows/DefaultGameFlowController.h"
#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/events/GameRestartEvent.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr float WalkOutSeconds = 1;
constexpr float BetweenStagesSeconds = 2;
constexpr float WalkToPortalSeconds = 2.5f;
constexpr float InPortalSeconds = 1;
constexpr float ArrivalSeconds = 0.5f;

} // namespace

Task<> DefaultGameFlowController::Pause(float seconds, CancellationToken cancellation) const {
	return rules.transitionsFollowSpeed ? GameplaySimulator::GameplayDelay(seconds, std::move(cancellation))
										: After(seconds, std::move(cancellation));
}

Task<> DefaultGameFlowController::StageExitMotion(CancellationToken cancellation) {
	gameStateController->ApplyGameState(GameState::Walking);
	gameStateController->SetCinematicMode(CinematicMode::MoveOut);
	co_await Pause(WalkOutSeconds, cancellation);
	co_await transitionController->PlayEnterRightTransition(cancellation);
	cancellation.ThrowIfCancelled();
	gameStateController->SetCinematicMode(CinematicMode::None);
}

Task<> DefaultGameFlowController::PlayBossBattleVictoryTransition(CancellationToken cancellation) {
	co_await StageExitMotion(cancellation);
	AdvanceCampaignProgression();
	if (rules.hidesChestAfterBoss) gameStateController->HideChest();
	co_await WhenAll({PrepareNextStage(cancellation), Pause(BetweenStagesSeconds, disposeToken())});
	co_await transitionController->PlayExitLeftTransition(disposeToken());
}

Task<> DefaultGameFlowController::PrepareNextStage(CancellationToken cancellation) {
	co_await Until(gameplayService.FetchAreaBattles(), cancellation);
	// Tutorials react to a new stage, and may start a boss fight or a reload, which cancels this transition.
	cancellation.ThrowIfCancelled();
	RestartGameplay();
	MustSucceed(SetupDefaultBattle());
}

Task<> DefaultGameFlowController::PlayPortalTransition(CancellationToken cancellation) {
	gameStateController->ApplyGameState(GameState::Walking);
	gameStateController->PreparePortal(true);
	transitionController->PlayAreaNameTransition("portal_label", -1, 0);
	co_await Pause(WalkToPortalSeconds, cancellation);
	co_await transitionController->PlayPortalEnterTransition(cancellation);
	cancellation.ThrowIfCancelled();
	AdvanceCampaignProgression();
	co_await WhenAll(
		{LoadGameStateController(), Pause(InPortalSeconds, cancellation), gameplayService.FetchAreaBattles()});
	cancellation.ThrowIfCancelled();

	// RestartGameplay cancels the token that was used so far.
	RestartGameplay();
	cancellation = cinematicTokenSource.Replace({disposeToken()});
	co_await NextFrame(cancellation);
	gameStateController->PreparePortal(false);
	co_await Pause(ArrivalSeconds, cancellation);
	co_await transitionController->PlayPortalExitTransition(cancellation);
	cancellation.ThrowIfCancelled();
	co_await SetupDefaultBattle();
}

} // namespace critters
