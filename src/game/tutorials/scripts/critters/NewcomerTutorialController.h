#pragma once

#include "game/rules/RewardSource.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

// Starts when the roster has a critter from a certain source, and is done when one of those is in the party.
class NewcomerTutorialController : public BaseTutorialController {
public:
	using BaseTutorialController::BaseTutorialController;

	bool IsDone() override;
	void Prepare() override;

protected:
	virtual RewardSource source() const = 0;
	// Null when there is none.
	Critter NewcomerInParty() const;

private:
	bool IsNewcomer(const Critter& critter) const;
};
