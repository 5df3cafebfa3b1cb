/*
 * Turns changes of the player's current stage into banners, by looking up the area's name for the
 * new stage index.
 */
#include "game/battle/screens/transitions/AreaNameTransitionViewController.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/player/IPlayerCacheReader.h"

namespace critters {

AreaNameTransitionViewController::AreaNameTransitionViewController(ViewControllerContext& context)
	: ViewController(context) {}

Task<> AreaNameTransitionViewController::OnLoadComplete(CancellationToken) {
	// The binding is kept in disposables, so its lifetime is tied to this controller's.
	disposables.Add(playerCache.currentStageBinder().Bind(this, [this](const AreaIndex& stage) {
		ShowArea(areasManager.GetAreaData(stage).areaName, stage.level, stage.difficulty);
	}));
	co_return;
}

} // namespace critters
