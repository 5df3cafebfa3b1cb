#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Teaches the player to purchase the free third skill of the first party member that has the required level.
class NewUnlockSkillTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "UnlockSkill";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	Critter target;
};

} // namespace critters
