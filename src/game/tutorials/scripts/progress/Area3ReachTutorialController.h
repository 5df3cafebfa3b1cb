#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Has no script: it disables the defeat popup until the player reaches the third area.
class Area3ReachTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "ReachedArea3";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool IsDone() override;
	void Prepare() override;
	void Complete() override;
};

} // namespace critters
