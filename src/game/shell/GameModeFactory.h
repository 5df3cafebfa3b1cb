#pragma once

#include "engine/injection/Container.h"
#include "game/rules/MenuTabType.h"
#include "game/ui/controllers/IViewController.h"

class DungeonService;
class IGameplayService;
class MainViewController;
class PopupStackViewController;
class TutorialService;
class ViewControllerFactory;
class WalletViewController;

// Switches between the campaign and a dungeon run, and owns the one mode that exists. A switch happens behind the
// clouds, with all input blocked. Its callback runs while the screen is covered and the old mode is still there.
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

	// They end when the new mode is loaded and uncovered.
	Task<> CreateCampaign(
		bool skipTransition, MenuTabType initialMenuTab, std::function<void()> onCloudTransitionIn = {});
	Task<> CreateDungeonGameplay(std::string dungeonId, std::int32_t difficulty, std::int32_t levelIndex,
		std::vector<std::string> party, std::function<void()> onCloudTransitionIn = {});

	// Ends the mode, its battle and the tutorials that wait for it.
	void DisposeGameMode();
	// Null between two modes.
	const std::shared_ptr<IViewController>& gameMode() const { return gameplayViewController; }
	// Also ends a switch that is under way.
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
