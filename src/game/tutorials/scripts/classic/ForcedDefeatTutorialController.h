#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Base of tutorials that begin with a boss fight that the party must lose. Off as shipped.
class ForcedDefeatTutorialController : public BaseTutorialController {
public:
	using BaseTutorialController::BaseTutorialController;

	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;

protected:
	virtual AreaIndex stage() const = 0;
	// False if boss fights start by themselves.
	virtual bool pointsAtBoss() const { return true; }
	void StartWhenBossIsReady();
	// The boss button stays blocked afterwards.
	Task<> LoseToBoss();
};

} // namespace critters
