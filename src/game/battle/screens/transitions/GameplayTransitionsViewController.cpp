/*
 * Routes the transitions of a game flow to four child controllers: wipes to fade, the glow to
 * portal, the stage banner to areaName and the boss animation to bossIntro. The children exist
 * only after OnLoadComplete has created them, so loading has to finish before a play method is
 * called. Each play method triggers its event on the gameplay cache and then hands over to the
 * child.
 */
#include "game/battle/screens/transitions/GameplayTransitionsViewController.h"

#include "game/battle/screens/transitions/AreaNameTransitionViewController.h"
#include "game/battle/screens/transitions/BossTransitionViewController.h"
#include "game/battle/screens/transitions/FadeTransitionViewController.h"
#include "game/battle/screens/transitions/PortalTransitionViewController.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IPartyProvider.h"
#include "game/ui/controllers/ViewControllerFactory.h"

namespace critters {

GameplayTransitionsViewController::GameplayTransitionsViewController(
	std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context)
	: ViewController(context), partyProvider(std::move(partyProvider)) {}

Task<> GameplayTransitionsViewController::OnLoadComplete(CancellationToken cancellation) {
	fade = viewControllerFactory.CreateFadeTransition();
	portal = viewControllerFactory.CreatePortalTransition();
	areaName = viewControllerFactory.CreateAreaNameTransition();
	// The provider is copied, not moved, so this controller and the boss intro share it.
	bossIntro = viewControllerFactory.CreateBossTransition(partyProvider);
	// Loading completes together with the children, which are placed under this controller's own
	// object.
	co_await LoadChildren({fade, portal, areaName, bossIntro}, viewObject(), cancellation);
}

// Like the other methods that return a task, this is a plain function and not a coroutine. The
// event is therefore raised during the call itself, and the child's task goes straight to the
// caller.
Task<> GameplayTransitionsViewController::PlayBossTransition(
	std::shared_ptr<NewCharacterHandler> boss, CancellationToken cancellation) {
	gameplayCache.TriggerTransition(TransitionType::BossFight);
	return bossIntro->PlayTransition(std::move(boss), cancellation);
}

// Cancelling a wipe completes it at once and ends its task normally, as long as the view exists.
// The flow then has to check its token itself.
Task<> GameplayTransitionsViewController::PlayEnterLeftTransition(CancellationToken cancellation) {
	gameplayCache.TriggerTransition(TransitionType::EnterLeft);
	return fade->PlayEnterLeftTransition(cancellation);
}

Task<> GameplayTransitionsViewController::PlayEnterRightTransition(CancellationToken cancellation) {
	gameplayCache.TriggerTransition(TransitionType::EnterRight);
	return fade->PlayEnterRightTransition(cancellation);
}

Task<> GameplayTransitionsViewController::PlayExitLeftTransition(CancellationToken cancellation) {
	gameplayCache.TriggerTransition(TransitionType::ExitLeft);
	return fade->PlayExitLeftTransition(cancellation);
}

Task<> GameplayTransitionsViewController::PlayExitRightTransition(CancellationToken cancellation) {
	gameplayCache.TriggerTransition(TransitionType::ExitRight);
	return fade->PlayExitRightTransition(cancellation);
}

// Unlike a wipe, a cancelled glow throws Cancelled to the flow, while the fade itself runs on.
Task<> GameplayTransitionsViewController::PlayPortalEnterTransition(CancellationToken cancellation) {
	gameplayCache.TriggerTransition(TransitionType::PortalEnter);
	return portal->PlayPortalEnterTransition(cancellation);
}

Task<> GameplayTransitionsViewController::PlayPortalExitTransition(CancellationToken cancellation) {
	gameplayCache.TriggerTransition(TransitionType::PortalExit);
	return portal->PlayPortalExitTransition(cancellation);
}

// Returns no task, so the flow goes on while the banner is still showing.
void GameplayTransitionsViewController::PlayAreaNameTransition(
	const std::string& areaNameKey, std::int32_t levelIndex, std::int32_t difficulty) {
	gameplayCache.TriggerTransition(TransitionType::AreaName);
	areaName->ShowArea(areaNameKey, levelIndex, difficulty);
}

} // namespace critters
