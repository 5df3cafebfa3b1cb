#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/farming/BaseFarmTutorialController.h"

namespace critters {

// The farming tutorial that can start from the second area. The map is locked until then. Off as shipped.
class FarmIntroductionTutorialController final : public BaseFarmTutorialController {
public:
	using BaseFarmTutorialController::BaseFarmTutorialController;

	void Prepare() override;
	void Complete() override;

private:
	AreaIndex minimumStage() const override { return {0, 1, 0}; }
	Task<> Introduce() override;
	void OnWorldMapReady() override;
};

} // namespace critters
