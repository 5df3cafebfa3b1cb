#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Teaches the first capture, and adds the new critter to the party. The third boss is not available until then. Off as
// shipped.
class CaptureTutorialController : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "Capture";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;
	void Prepare() override;
	void Complete() override;

private:
	Task<> Script(std::int8_t step) override;
	// True if boss fights start by themselves. Then the party keeps walking during the tutorial.
	virtual bool bossesComeUnasked() const { return false; }
	virtual double bossPromptDelay() const { return 0.5; } // seconds
	Task<> TeachCapture();
	Task<> TeachParty();
	void SwitchInfiniteCaptureTime(bool enable);

	bool inCaptureMode = false;
};

} // namespace critters
