/*
 * Declares a tutorial without state of its own: Prepare requests the start, Script plays the
 * single dialogue, and IsDone also accepts a passed first stage.
 */
#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Welcomes the player and introduces the starter critter.
class NewGameTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "NewGame";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
};

} // namespace critters
