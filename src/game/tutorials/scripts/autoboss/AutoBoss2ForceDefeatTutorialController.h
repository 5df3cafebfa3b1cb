#pragma once

#include "game/tutorials/scripts/classic/Boss2ForceDefeatTutorialController.h"

namespace critters {

// Boss2ForceDefeatTutorialController for a campaign in which boss fights start by themselves. Off as shipped.
class AutoBoss2ForceDefeatTutorialController final : public Boss2ForceDefeatTutorialController {
public:
	using Boss2ForceDefeatTutorialController::Boss2ForceDefeatTutorialController;

private:
	bool pointsAtBoss() const override { return false; }
	std::string parentTutorialId() const override { return {}; }
};

} // namespace critters
