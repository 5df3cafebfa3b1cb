#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/farming/BaseFarmTutorialController.h"

namespace critters {

// The farming tutorial that can start from the third area. Not used by any list of tutorials. Off as shipped.
class NewFarmIntroTutorialController final : public BaseFarmTutorialController {
public:
	using BaseFarmTutorialController::BaseFarmTutorialController;

private:
	AreaIndex minimumStage() const override { return {0, 2, 0}; }
};

} // namespace critters
