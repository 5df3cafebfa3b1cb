#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/farming/BaseFarmTutorialController.h"

// The farming lesson from the second area on. The map stays locked until it begins.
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
