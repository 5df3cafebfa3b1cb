#pragma once

#include "game/tutorials/scripts/classic/CaptureTutorialController.h"

// The first capture, for a game whose bosses come by themselves. The boss keeps away while it is taught.
class AutoBossCaptureTutorialController final : public CaptureTutorialController {
public:
	using CaptureTutorialController::CaptureTutorialController;

private:
	bool bossesComeUnasked() const override { return true; }
	double bossPromptDelay() const override { return 2.5; }
};
