#pragma once

#include "game/tutorials/scripts/classic/Boss2ForceDefeatTutorialController.h"

// The defeat by the second boss, for a game whose bosses come by themselves.
class AutoBoss2ForceDefeatTutorialController final : public Boss2ForceDefeatTutorialController {
public:
	using Boss2ForceDefeatTutorialController::Boss2ForceDefeatTutorialController;

private:
	bool pointsAtBoss() const override { return false; }
	std::string parentTutorialId() const override { return {}; }
};
