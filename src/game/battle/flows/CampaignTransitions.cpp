// The party's way from a beaten boss to the next stage: on along the road, or through a portal into the next area.
// A wipe that is cancelled ends normally, so each one is followed by a look at the token.

#include "engine/tasks/TaskGroups.h"
#include "engine/tasks/Waits.h"
#include "game/battle/flows/DefaultGameFlowController.h"
#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/gameplay/IGameplayService.h"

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
	// The tutorials answer a new stage with a boss fight or a reload of their own.
	cancellation.ThrowIfCancelled();
	RestartGameplay();
	SetupDefaultBattle().Forget();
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

	// The restart cancels the token that this has run on so far.
	RestartGameplay();
	cancellation = cinematicTokenSource.Replace({disposeToken()});
	co_await NextFrame(cancellation);
	gameStateController->PreparePortal(false);
	co_await Pause(ArrivalSeconds, cancellation);
	co_await transitionController->PlayPortalExitTransition(cancellation);
	cancellation.ThrowIfCancelled();
	co_await SetupDefaultBattle();
}
