#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

// A tutorial that begins with a boss whom the party cannot beat.
class ForcedDefeatTutorialController : public BaseTutorialController {
public:
	using BaseTutorialController::BaseTutorialController;

	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;

protected:
	virtual AreaIndex stage() const = 0;
	// Not where bosses come by themselves.
	virtual bool pointsAtBoss() const { return true; }
	void StartWhenBossIsReady();
	// Leaves the boss button blocked.
	Task<> LoseToBoss();
};
