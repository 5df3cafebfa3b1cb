/*
 * Offers a way back to the highest stage. Each battle setup decides afresh whether the button is
 * shown and which stage it names, and a press asks the gameplay service to select that stage.
 */
#include "game/campaign/screens/buttons/ResumeAdventureButtonViewController.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

ResumeAdventureButtonViewController::ResumeAdventureButtonViewController(ViewControllerContext& context)
	: ViewController(context) {}

Task<> ResumeAdventureButtonViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(
		{gameplayCache.onBattleSetupBinder().BindAndInvoke(this, &ResumeAdventureButtonViewController::OnBattleSetup),
			view->button->clicked().Bind(this, &ResumeAdventureButtonViewController::OnButtonPressed)});
	co_return;
}

void ResumeAdventureButtonViewController::OnBattleSetup(BattleType battleType) {
	// A new battle accepts a press again.
	pressed = false;
	const AreaIndex& highest = playerCache.highestAchievedStage();
	viewObject()->SetActive(playerCache.currentStage() < highest && battleType == BattleType::Enemy);
	view->SetStage(areasManager.GetAreaData(highest).areaName, highest.level);
}

void ResumeAdventureButtonViewController::OnButtonPressed() {
	// Further presses before the next battle setup are ignored, so the stage is selected only
	// once.
	if (std::exchange(pressed, true)) return;
	// The selection is not awaited here, but it gets the controller's dispose token for
	// cancellation.
	gameplayService.SelectStage(playerCache.highestAchievedStage(), disposeToken()).Forget();
}

} // namespace critters
