#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

// Leads through the first capture and puts the newcomer into the party. The third boss waits until then.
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
	// Then the party keeps walking while it is taught, and the script does not wait to point at the boss.
	virtual bool bossesComeUnasked() const { return false; }
	virtual double bossPromptDelay() const { return 0.5; } // seconds
	Task<> TeachCapture();
	Task<> TeachParty();
	void SwitchInfiniteCaptureTime(bool enable);

	bool inCaptureMode = false;
};
