/*
 * Gets a captured critter into the party if the player has not done so, lets a party member speak,
 * and then unlocks the dex. LeadIntoParty is the only part that is skipped when the newcomer has
 * already joined.
 */
#include "game/tutorials/scripts/critters/EquipCapturedCharacterTutorialController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

Task<> EquipCapturedCharacterTutorialController::Script(std::int8_t) {
	// The player may already have done it.
	if (!NewcomerInParty()) co_await LeadIntoParty();
	const Critter second = rosterCache.GetPartyMember(1);
	// The second slot is preferred as speaker, then the newcomer; with neither, the line is
	// dropped.
	if (const Critter speaker = second ? second : NewcomerInParty())
		co_await director->CritterSays(
			{.text = "critter_shout_dialogue", .voice = "ftue_gearEquip_3", .about = speaker, .enqueue = true});
	UnlockFeature(FeatureType::CritterDex);
	Complete();
}

Task<> EquipCapturedCharacterTutorialController::LeadIntoParty() {
	const auto waiting = rosterCache.GetNonPartyRosterMembers(rosterCache.GetPartyMember(0).get());
	// The dialogue below needs a critter to show, and front() on an empty list is undefined.
	if (waiting.empty())
		throw InvalidOperationException("No captured critter found for EquipSecondPartyMemberTutorialController");
	co_await director->Say(
		TutorialDirector::WillowDefault, {"tutorial_dialogue_capture2", "ftue_partyManagement_1", waiting.front()});
	co_await SharedLessons::AddToParty(*director);
}

} // namespace critters
