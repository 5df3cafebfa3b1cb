/*
 * Supplies the dialogue that the base script awaits, so the hand appears only once this dialogue
 * starts to close.
 */
#include "game/tutorials/scripts/bosses/Boss1TutorialController.h"

#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

Task<> Boss1TutorialController::OnBeforePrompt() {
	return director->Say(TutorialDirector::WillowDefault,
		{.text = "tutorial_dialogue_boss1intro", .voice = "ftue_boss1intro", .enqueue = true});
}

} // namespace critters
