#pragma once

#include "game/tutorials/scripts/classic/CaptureTutorialController.h"

namespace critters {

// CaptureTutorialController for a campaign in which boss fights start by themselves. No boss appears during the
// tutorial. Off as shipped.
class AutoBossCaptureTutorialController final : public CaptureTutorialController {
public:
	using CaptureTutorialController::CaptureTutorialController;

private:
	bool bossesComeUnasked() const override { return true; }
	double bossPromptDelay() const override { return 2.5; }
};

} // namespace critters
