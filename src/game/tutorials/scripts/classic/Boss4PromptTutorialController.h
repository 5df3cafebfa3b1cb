#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Points at the boss button for the fourth boss, once. Off as shipped.
class Boss4PromptTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "Boss4";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
};

} // namespace critters
