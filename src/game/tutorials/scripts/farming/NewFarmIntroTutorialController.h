#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/farming/BaseFarmTutorialController.h"

// The farming lesson from the third area on. No list holds it.
class NewFarmIntroTutorialController final : public BaseFarmTutorialController {
public:
	using BaseFarmTutorialController::BaseFarmTutorialController;

private:
	AreaIndex minimumStage() const override { return {0, 2, 0}; }
};
