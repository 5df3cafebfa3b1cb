#include "game/dungeons/screens/run/DungeonGameplayViewController.h"

#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/IGameplayElementsProvider.h"
#include "game/battle/screens/feedback/GameplayElementsViewController.h"
#include "game/battle/screens/hud/BattleTimerViewController.h"
#include "game/battle/screens/hud/BossHpBarViewController.h"
#include "game/battle/screens/transitions/GameplayTransitionsViewController.h"
#include "game/dungeons/DungeonService.h"
#include "game/ui/controllers/ViewControllerFactory.h"

namespace critters {

Task<> DungeonGameplayViewController::CreateGameController(CancellationToken cancellation) {
	ViewControllerFactory& factory = viewControllerFactory;
	const auto party = resolver.Get<DungeonService>();
	const std::shared_ptr<GameplayTransitionsViewController> transitions = factory.CreateGameplayTransitions(party);
	const std::shared_ptr<GameplayElementsViewController> elements = factory.CreateGameplayElements();
	gameStateController = factory.InstantiateGameState().Find<GameStateController>();
	// Owned first, so that it is disposed before the views that it uses.
	gameFlowController = Own(
		resolver.Create<DungeonGameFlowController>(*party, std::shared_ptr<IGameplayElementsProvider>(elements),
			std::shared_ptr<IGameplayTransitionController>(transitions)));
	co_await gameFlowController->Prepare(gameStateController);
	disposeToken().ThrowIfCancelled();

	const auto bossHpBar = factory.CreateBossHpBar(gameFlowController);
	const Children backToFront{elements, factory.CreateSettingsButton(), factory.CreateBattleTimer(),
		factory.CreateDungeonAreaInfo(), bossHpBar, transitions};
	co_await LoadChildren(backToFront, viewObject(), cancellation);
	gameStateController->SetBossHealthBar(bossHpBar->healthBarInstance());
	gameFlowController->Start();
}

void DungeonGameplayViewController::Dispose() {
	ViewController::Dispose();
	if (gameStateController) gameStateController->object().Destroy();
}

} // namespace critters
