#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/farming/BaseFarmTutorialController.h"

namespace critters {

// The farming tutorial for players who already know dungeons. It also unlocks the map. Off as shipped.
class DungeonFarmIntroductionTutorialController final : public BaseFarmTutorialController {
public:
	using BaseFarmTutorialController::BaseFarmTutorialController;

private:
	AreaIndex minimumStage() const override { return {0, 1, 2}; }
	double mapSettleTime() const override { return 0.25; }
	Task<> Introduce() override;
	void OnWorldMapReady() override;
};

} // namespace critters
