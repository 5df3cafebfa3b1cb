#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

// Shows a dialogue when the player reaches the stage after a boss.
class BossBeatenTutorialController : public BaseTutorialController {
public:
	using BaseTutorialController::BaseTutorialController;

	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	virtual AreaIndex stage() const = 0;
	virtual TutorialDirector::Line cheer() const = 0;
};

} // namespace critters
