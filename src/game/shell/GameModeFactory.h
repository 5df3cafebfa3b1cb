#pragma once

#include "game/rules/MenuTabType.h"
#include "game/ui/controllers/IViewController.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

class DungeonService;
class IGameplayService;
class MainViewController;
class PopupStackViewController;
class TutorialService;
class ViewControllerFactory;
class WalletViewController;

// Switches between the game modes, the campaign and a dungeon run, and owns the current one. A switch happens behind
// the cloud transition, with all input blocked. onCloudTransitionIn runs while the screen is covered and the old mode
// still exists.
class GameModeFactory final : public Owned, public IDisposable {
public:
	GameModeFactory(ViewControllerFactory& viewControllerFactory, Lazy<IGameplayService> gameplayService,
		Lazy<DungeonService> dungeonService, Lazy<TutorialService> tutorialService)
		: viewControllerFactory(viewControllerFactory),
		  gameplayService(gameplayService),
		  dungeonService(dungeonService),
		  tutorialService(tutorialService) {}

	// Null until the main view has loaded.
	const std::shared_ptr<MainViewController>& mainViewController() const { return mainView; }
	void AssignMainViewController(std::shared_ptr<MainViewController> controller) { mainView = std::move(controller); }
	void AssignWalletViewController(std::shared_ptr<WalletViewController> controller) {
		wallet = std::move(controller);
	}
	void AssignPopupStackViewController(std::shared_ptr<PopupStackViewController> controller) {
		popupStack = std::move(controller);
	}

	// Complete when the new mode is loaded and the clouds are gone.
	Task<> CreateCampaign(
		bool skipTransition, MenuTabType initialMenuTab, std::function<void()> onCloudTransitionIn = {});
	Task<> CreateDungeonGameplay(std::string dungeonId, std::int32_t difficulty, std::int32_t levelIndex,
		std::vector<std::string> party, std::function<void()> onCloudTransitionIn = {});

	// Disposes the current mode with its battle, and cancels the tutorials that wait in it.
	void DisposeGameMode();
	// Null while a switch is in progress.
	const std::shared_ptr<IViewController>& gameMode() const { return gameplayViewController; }
	// Also cancels a switch that is in progress.
	void Dispose() override;

private:
	Task<> LeaveGameMode(std::function<void()> onCloudTransitionIn);
	Task<> EnterGameMode(std::shared_ptr<IViewController> mode);
	CancellationToken disposeToken() const { return disposeTokenSource.token(); }

	ViewControllerFactory& viewControllerFactory;
	const Lazy<IGameplayService> gameplayService;
	const Lazy<DungeonService> dungeonService;
	const Lazy<TutorialService> tutorialService;
	std::shared_ptr<MainViewController> mainView;
	std::shared_ptr<WalletViewController> wallet;
	std::shared_ptr<PopupStackViewController> popupStack;
	std::shared_ptr<IViewController> gameplayViewController;
	CancellationSource disposeTokenSource;
};

} // namespace critters
