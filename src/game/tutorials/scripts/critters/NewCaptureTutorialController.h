#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

// Explains the first wild critter and points at the capture button. Until then no capture runs out of time.
class NewCaptureTutorialController final : public BaseTutorialController {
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
	void OnBattleStart(BattleType type);
	void SwitchInfiniteCaptureTime(bool enable);

	bool inCaptureMode = false;
};
