/*
 * Fetches the map's data through the virtual methods, then waits for the view to build the islands
 * before binding its signals.
 */
#include "game/maps/screens/world/BaseWorldMapViewController.h"

namespace critters {

Task<> BaseWorldMapViewController::OnLoadComplete(CancellationToken) {
	difficulties = FetchDifficultiesData();
	currentDifficulty = FetchCurrentDifficulty();
	maxDifficultyAvailable = FetchMaxDifficultyAvailable();
	co_await ShowIslands();
	disposables.Add(view->onIslandSelected.Bind(this, &BaseWorldMapViewController::HandleIslandSelected));
	disposables.Add(view->onDifficultyChanged.Bind(this, &BaseWorldMapViewController::HandleDifficultySelected));
}

Task<> BaseWorldMapViewController::ShowIslands() {
	// The islands are stored here and passed on as a copy, since Setup takes the vector by value.
	islands = FetchIslandsData(currentDifficulty);
	return view->Setup(title(), islands, difficulties, currentDifficulty, maxDifficultyAvailable, disposeToken());
}

} // namespace critters
