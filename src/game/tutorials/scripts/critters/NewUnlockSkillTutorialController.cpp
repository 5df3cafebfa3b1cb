/*
 * Has the player buy the third skill for whichever party member first qualifies. After the first
 * boss's victory tutorial, Prepare watches party levels and stores the qualifying member in
 * target, which Script then reads to select the slot and guide the purchase.
 */
#include "game/tutorials/scripts/critters/NewUnlockSkillTutorialController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/party/screens/slots/PartySlotsViewController.h"
#include "game/roster/IRosterReader.h"
#include "game/skills/NewSkillHandler.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/bosses/BeatBoss1TutorialController.h"
#include "game/tutorials/scripts/critters/WatchPartyLevels.h"
#include "velmora/base/events/WhileAlive.h"

namespace critters {

bool NewUnlockSkillTutorialController::IsDone() {
	if (tutorialCache.freeSkillPurchased() || BaseTutorialController::IsDone()) return true;
	return std::ranges::any_of(rosterCache.GetParty(), [](const Critter& member) {
		// The comparison is strict, so a member needs more purchased skills than the value of
		// ThirdSkill. Empty party slots and missing skills are not counted.
		return member && std::ranges::count_if(member->skills(), [](const auto& skill) {
			return skill && skill->isPurchased();
		}) > SharedLessons::ThirdSkill;
	});
}

void NewUnlockSkillTutorialController::Prepare() {
	// The first boss may bring the level, but Willow celebrates the victory first.
	AfterTutorial(BeatBoss1TutorialController::TutorialId, [this] {
		disposables.Add(WatchPartyLevels(rosterCache, WhileAlive(this, [this](const Critter& member) {
			// The scheduled() check also keeps target from changing under a script that is waiting
			// or running.
			if (scheduled() || member->level() < SharedLessons::ThirdSkillLevel || SharedLessons::HasThirdSkill(member))
				return;
			target = member;
			TryStartTutorial();
		})));
	});
}

Task<> NewUnlockSkillTutorialController::Script(std::int8_t) {
	if (tutorialCache.freeSkillPurchased()) co_return Complete();
	// The party may have changed since target was stored, so its slot is looked up now. A negative
	// index means it has left the party, and the lesson is postponed.
	const std::int32_t slot = rosterCache.CharacterPartyIndex(target->uniqueId());
	if (slot < 0) co_return Postpone();
	co_await director->Say(TutorialDirector::WillowPose, {"tutorial_dialogue_unlockskill", "ftue_skillUnlock", target});
	if (screen.partySlots->selectedCharacterIndex() != slot)
		co_await director->PointLater(SharedLessons::Fixed(screen.partySlots->GetPartySlotButton(slot)));
	co_await SharedLessons::BuyThirdSkill(*director, screen.infoTabs, target);
	Complete();
}

} // namespace critters
