/*
 * Passes the presses of level and set cells to the handlers of the derived class, and fills the
 * view from data that the derived class fetches.
 */
#include "game/maps/screens/levels/BaseLevelListViewController.h"

namespace critters {

Task<> BaseLevelListViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onLevelSelected.Bind(this, &BaseLevelListViewController::HandleLevelSelected));
	disposables.Add(view->onSetDropSelected.Bind(this, &BaseLevelListViewController::HandleSetSelected));
	co_return;
}

void BaseLevelListViewController::Present() {
	difficulties = FetchDifficultiesData();
	currentDifficulty = FetchCurrentDifficulty();
	maxDifficultyAvailable = FetchMaxDifficultyAvailable();
	// Must follow the fetch of currentDifficulty, which selects the levels.
	levelListData = FetchLevelListData(currentDifficulty);
	view->Setup(levelListData);
}

} // namespace critters
