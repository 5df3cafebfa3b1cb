/*
 * Requests its start as soon as it is prepared, plays one welcome dialogue about the critter in
 * the first party slot, and completes.
 */
#include "game/tutorials/scripts/critters/NewGameTutorialController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

// A passed first stage counts as done even if the welcome was not completed.
bool NewGameTutorialController::IsDone() { return HasPassed({0, 0, 0}) || BaseTutorialController::IsDone(); }

void NewGameTutorialController::Prepare() { TryStartTutorial(); }

Task<> NewGameTutorialController::Script(std::int8_t) {
	co_await director->Say(
		TutorialDirector::WillowPose, {"tutorial_dialogue_newgame", "ftue_intro_5", rosterCache.GetPartyMember(0)});
	Complete();
}

} // namespace critters
