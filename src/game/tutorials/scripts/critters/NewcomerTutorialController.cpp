#include "game/tutorials/scripts/critters/NewcomerTutorialController.h"

#include "game/critters/ICharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

bool NewcomerTutorialController::IsDone() { return NewcomerInParty() || BaseTutorialController::IsDone(); }

void NewcomerTutorialController::Prepare() {
	disposables.Add(rosterCache.characterAddedBinder().BindAndInvoke(this, [this] {
		for (const auto& [uniqueId, critter] : rosterCache.roster()) {
			if (IsNewcomer(critter)) return void(TryStartTutorial());
		}
	}));
}

bool NewcomerTutorialController::IsNewcomer(const Critter& critter) const {
	return critter && critter->instance()->source() == source();
}

NewcomerTutorialController::Critter NewcomerTutorialController::NewcomerInParty() const {
	for (const Critter& member : rosterCache.GetParty()) {
		if (IsNewcomer(member)) return member;
	}
	return nullptr;
}

} // namespace critters
