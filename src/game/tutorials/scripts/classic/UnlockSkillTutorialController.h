#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// After the defeat by the second boss, teaches the player to purchase the third skill of the party leader, then leads
// back to the boss. Off as shipped.
class UnlockSkillTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "UnlockSkill";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;
	void Prepare() override;
	void Complete() override;

private:
	Task<> Script(std::int8_t step) override;
	void Congratulate();
};

} // namespace critters
