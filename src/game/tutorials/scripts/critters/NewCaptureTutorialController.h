#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Explains the first wild critter and points at the capture button. Captures have no time limit until then.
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
	enum class WildCritter { None, Fighting, Beaten };

	Task<> Script(std::int8_t step) override;
	Task<> LeadToCapture();
	void OnBattleSetup(BattleType type);
	void OnBattleStart(BattleType type);
	void SwitchInfiniteCaptureTime(bool enable);

	WildCritter wildCritter = WildCritter::None;
};

} // namespace critters
