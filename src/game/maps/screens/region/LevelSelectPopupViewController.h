/*
 * Declares the controller of the popup for one stage. The stage is fixed on construction, the
 * services are injected, and the view is filled when loading completes. The decision to travel
 * goes out as a signal, so the creator has to bind it after construction.
 */
#pragma once

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/dex/IDexReader.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/events/Signal.h"
#include "game/maps/screens/region/LevelSelectPopupView.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Shows the details of a stage before the player travels there. The creator handles onLevelSelected.
class LevelSelectPopupViewController final : public AnimatedPopupViewController<LevelSelectPopupView> {
public:
	NAMED(LevelSelectPopupViewController);
	// Carries no stage, so the listener must remember which one it opened the popup for.
	Signal<> onLevelSelected;

	LevelSelectPopupViewController(AreaIndex areaIndex, ViewControllerContext& context)
		: AnimatedPopupViewController(context), areaIndex(areaIndex) {}

private:
	using Icons = std::vector<LevelSelectPopupViewArgs::IconInfo>;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return NoCurrencies; } // the map's title is in their place
	// Adds the difficulty's bonus to the levels of the enemies in the data.
	Icons EnemiesOf(const LevelData& level);
	// Takes the area and not the level, so the levels of an area share the same list.
	Icons CrittersOf(const AreaData& area);
	void Travel();

	const DifficultyManager& difficultyManager = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	IPlayerCacheReader& playerCache = Inject();
	const AreasManager& areasManager = Inject();
	IDexReader& dexReader = Inject();
	const AreaIndex areaIndex;
};

} // namespace critters
