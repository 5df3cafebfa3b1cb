#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/bosses/BaseBossPromptTutorialController.h"

namespace critters {

// Explains bosses before it points at the first one.
class Boss1TutorialController final : public BaseBossPromptTutorialController {
public:
	static constexpr const char* TutorialId = "Boss1Intro";

	using BaseBossPromptTutorialController::BaseBossPromptTutorialController;

	std::string tutorialKey() const override { return TutorialId; }

private:
	AreaIndex targetStage() const override { return {0, 0, 0}; }
	Task<> OnBeforePrompt() override;
};

} // namespace critters
