#pragma once

#include "game/tutorials/scripts/classic/Boss5ForceDefeatAndBreedTutorialController.h"

// The defeat by the fifth boss and the first hatching, for a game whose bosses come by themselves.
class AutoBoss5ForceDefeatAndBreedTutorialController final : public Boss5ForceDefeatAndBreedTutorialController {
public:
	using Boss5ForceDefeatAndBreedTutorialController::Boss5ForceDefeatAndBreedTutorialController;

private:
	bool pointsAtBoss() const override { return false; }
	bool unlocksFeature() const override { return false; }
};
