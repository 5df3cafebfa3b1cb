/*
 * Names the tutorial steps, the one-time gifts and the related counters for the save.
 */
#include "game/save/storages/TutorialStorage.h"

namespace critters {

void TutorialStorage::List(Members& m) {
	m("Tutorials", tutorials)("FreeSkillPurchased", freeSkillPurchased)("FreeBreeded", freeBreeded);
	m("FirstCritterCaptured", firstCritterCaptured)("ScriptedCrittersShown", scriptedCrittersShown);
	m("FreeDungeonPlayed", freeDungeonPlayed)("EvolutionConsumablesClaimed", evolutionConsumablesClaimed);
	m("FarmTutorialPowerScore", farmTutorialPowerScore)("FtueCompleted", ftueCompleted);
	// Has to agree with saveOnCloud() in the header, which also returns true.
	m.Constant("SaveOnCloud", true);
}

} // namespace critters
