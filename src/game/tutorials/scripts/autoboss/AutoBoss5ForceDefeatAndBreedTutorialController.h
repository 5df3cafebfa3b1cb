#pragma once

#include "game/tutorials/scripts/classic/Boss5ForceDefeatAndBreedTutorialController.h"

namespace critters {

// Boss5ForceDefeatAndBreedTutorialController for a campaign in which boss fights start by themselves. Off as shipped.
class AutoBoss5ForceDefeatAndBreedTutorialController final : public Boss5ForceDefeatAndBreedTutorialController {
public:
	using Boss5ForceDefeatAndBreedTutorialController::Boss5ForceDefeatAndBreedTutorialController;

private:
	bool pointsAtBoss() const override { return false; }
	bool unlocksFeature() const override { return false; }
};

} // namespace critters
