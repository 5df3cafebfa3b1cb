#pragma once

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/events/Signal.h"
#include "game/maps/screens/region/LevelSelectPopupViewController.h"
#include "game/maps/screens/region/RegionMapView.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/roster/IRosterReader.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Shows the levels of one area. A tap on a level opens its details, from which the player can travel there.
class RegionMapViewController final : public ViewController<RegionMapView> {
public:
	// Raised when the player decides to travel to a stage.
	Signal<AreaIndex> onStageSelected;
	Signal<std::int32_t> onDifficultyChanged;

	explicit RegionMapViewController(ViewControllerContext& context) : ViewController(context) {}

	void PresentArea(const AreaIndex& stage);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override;
	RegionMapArgs ArgsOf(const AreaData& area, std::int32_t difficulty);
	void ChangeDifficulty(std::int32_t difficulty);
	void DescribeLevel(std::int32_t level);

	const DifficultyManager& difficultyManager = Inject();
	const AreasManager& areasManager = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	IPlayerCacheReader& playerCache = Inject();
	IRosterReader& rosterReader = Inject();
	AreaIndex presentedAreaIndex;
	std::shared_ptr<LevelSelectPopupViewController> levelSelectPopup;
};

} // namespace critters
