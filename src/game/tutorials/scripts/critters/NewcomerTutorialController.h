#pragma once

#include "game/rules/RewardSource.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Base of tutorials about a new critter. Starts when the roster contains a critter from the given source, and is done
// when such a critter is in the party.
class NewcomerTutorialController : public BaseTutorialController {
public:
	using BaseTutorialController::BaseTutorialController;

	bool IsDone() override;
	void Prepare() override;

protected:
	virtual RewardSource source() const = 0;
	// Null if the party has none.
	Critter NewcomerInParty() const;

private:
	bool IsNewcomer(const Critter& critter) const;
};

} // namespace critters
