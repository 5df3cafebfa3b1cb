#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Welcomes the player to the second area. Afterwards the game may ask for a rating.
class Area2ReachTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "ReachedArea2";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool IsDone() override;
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
};

} // namespace critters
