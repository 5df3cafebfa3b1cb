#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/campaign/screens/IResumeAdventureButtonProvider.h"
#include "game/maps/screens/minimap/MiniMapView.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/roster/IRosterReader.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// Shows the current stage on the mini map of the battle screen. While the player repeats an earlier stage, a button
// leads back to the highest one.
class MiniMapViewController final : public ViewController<MiniMapView>, public IResumeAdventureButtonProvider {
public:
	explicit MiniMapViewController(ViewControllerContext& context) : ViewController(context) {}

	Ref<UiButton> resumeButton() const override { return view ? view->levelButton : nullptr; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	MiniMapViewArgs ArgsOf(const AreaIndex& stage);
	void OnStageChanged(const AreaIndex& stage);
	void MoveLeader(const AreaIndex& stage, bool instantaneous);
	void UpdateLevelButton(const AreaIndex& stage);
	void ResumeAdventure();

	IPlayerCacheReader& playerCache = Inject();
	IRosterReader& rosterReader = Inject();
	const AreasManager& areasManager = Inject();
	GameplayService& gameplayService = Inject();
	AreaIndex currentMapArea;
};

} // namespace critters
