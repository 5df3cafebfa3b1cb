/*
 * Holds back the rematch with the second boss until the party leader has bought a third skill.
 * Prepare resumes at Rematch if the free skill is already purchased; otherwise it blocks the boss
 * button and watches levels to start at BuySkill. Script ends by offering the boss, and passing
 * the stage leads through Congratulate to Complete, which frees the button.
 */
#include "game/tutorials/scripts/classic/UnlockSkillTutorialController.h"

#include "game/campaign/AreaIndex.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/party/screens/slots/PartySlotsViewController.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/classic/Boss2ForceDefeatTutorialController.h"
#include "game/tutorials/scripts/critters/WatchPartyLevels.h"
#include "velmora/base/events/WhileAlive.h"

namespace critters {

namespace {
constexpr AreaIndex SecondStage{0, 0, 1};
enum Step : std::int8_t { BuySkill, Rematch };
} // namespace

bool UnlockSkillTutorialController::IsDone() { return HasPassed(SecondStage) || BaseTutorialController::IsDone(); }

void UnlockSkillTutorialController::Prepare() {
	WhenStageIsPassed(SecondStage, [this] { Congratulate(); });
	if (tutorialCache.freeSkillPurchased()) return Execute(Rematch);
	AfterTutorial(Boss2ForceDefeatTutorialController::TutorialId, [this] {
		// A completed tutorial must not block the button, because Congratulate returns early then
		// and would not free it.
		if (!IsMarkedComplete()) screen.gameplay->bossButtonViewController()->BlockBossButton();
	});
	disposables.Add(WatchPartyLevels(rosterCache, WhileAlive(this, [this](const Critter& member) {
		// Only the leader counts: another member reaching the level does not start the lesson.
		if (member->level() >= SharedLessons::ThirdSkillLevel && member == rosterCache.GetPartyMember(0) &&
			playerCache.currentStage() == SecondStage)
			TryStartTutorial(BuySkill);
	})));
}

Task<> UnlockSkillTutorialController::Script(std::int8_t step) {
	const Critter lead = rosterCache.GetPartyMember(0);
	// A leader who already has the skill goes straight to the boss, as does a start at Rematch.
	if (step == BuySkill && !SharedLessons::HasThirdSkill(lead)) {
		co_await director->Say(
			TutorialDirector::WillowPose, {"tutorial_dialogue_unlockskill", "ftue_skillUnlock", lead});
		// The skill is bought for the leader, so slot 0 has to be selected first.
		if (screen.partySlots->selectedCharacterIndex() != 0)
			co_await director->PointLater(SharedLessons::Fixed(screen.partySlots->GetPartySlotButton(0)));
		co_await SharedLessons::BuyThirdSkill(*director, screen.infoTabs, lead);
	}
	co_await director->Until([this] { return IsBossReady(); });
	// The boss may have been beaten during the wait.
	if (!IsDone()) co_await SharedLessons::OfferBoss(*director, screen.gameplay->bossButtonViewController(), 0);
}

void UnlockSkillTutorialController::Congratulate() {
	if (IsMarkedComplete()) return;
	// The dialogue is not awaited, so the button is freed without waiting for it to finish.
	director->Say(TutorialDirector::WillowPose, {"tutorial_dialogue_boss2victory", "ftue_boss2Victory_1"}).Forget();
	Complete();
}

void UnlockSkillTutorialController::Complete() {
	screen.gameplay->bossButtonViewController()->UnlockBossButton();
	BaseTutorialController::Complete();
}

} // namespace critters
