/*
 * Caps critter levels, waits for the parent tutorial and then for the boss, lets the party lose,
 * and comments on the defeat. Completion comes from the end of the script or from the stage being
 * passed, and both ways lift the cap.
 */
#include "game/tutorials/scripts/classic/Boss2ForceDefeatTutorialController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/classic/ForcedDefeatTutorialController.h"
#include "game/tutorials/scripts/classic/RosterEquipGearTutorialController.h"

namespace critters {

void Boss2ForceDefeatTutorialController::Prepare() {
	// The cap applies from preparation on, before the parent tutorial is done, so levels cannot
	// run ahead of the scripted defeat.
	rosterService.SetLevelCap(LevelCap);
	AfterTutorial(parentTutorialId(), [this] { StartWhenBossIsReady(); });
	WhenStageIsPassed(stage(), [this] { Complete(); });
}

std::string Boss2ForceDefeatTutorialController::parentTutorialId() const {
	return RosterEquipGearTutorialController::TutorialId;
}

Task<> Boss2ForceDefeatTutorialController::Script(std::int8_t) {
	co_await LoseToBoss();
	co_await director->Say(TutorialDirector::WillowDefault,
		{.text = "tutorial_dialogue_boss2defeat",
			.voice = "ftue_boss2Defeat",
			.about = rosterCache.GetPartyMember(0),
			.enqueue = !pointsAtBoss()});
	Complete();
}

void Boss2ForceDefeatTutorialController::Complete() {
	// A cap with any value other than 3 was set by something else and stays in place.
	if (rosterCache.levelCap() == LevelCap) rosterService.RemoveLevelCap();
	ForcedDefeatTutorialController::Complete();
}

} // namespace critters
