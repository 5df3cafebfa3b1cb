/*
 * Keeps the roster menu locked until the player can be taught to equip the party leader with a
 * first weapon. Prepare locks the menu and waits for the first boss tutorial, after which
 * SetupTutorialBinders listens for the stage and for new relics. Script unlocks the menu and
 * guides the player through it.
 */
#include "game/tutorials/scripts/classic/RosterEquipGearTutorialController.h"

#include "game/analytics/Analytics.h"
#include "game/campaign/AreaIndex.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/EquipmentType.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/features/IUIStateWriter.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/screens/RosterPopupViewController.h"
#include "game/tutorials/FirstRelic.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/bosses/Boss1TutorialController.h"

namespace critters {

namespace {
constexpr AreaIndex Level2Stage{0, 0, 1};
}

bool RosterEquipGearTutorialController::IsDone() {
	// A leader who already carries a weapon needs no lesson. An empty first slot does not count as
	// done.
	const Critter lead = rosterCache.GetPartyMember(0);
	return HasPassed(Level2Stage) || BaseTutorialController::IsDone() ||
		(lead && lead->equipment().ValueOr(EquipmentType::Weapon, nullptr));
}

void RosterEquipGearTutorialController::Prepare() {
	uiState.SetRosterMenuLocked(true);
	AfterTutorial(Boss1TutorialController::TutorialId, [this] { SetupTutorialBinders(); });
	// Without the item, this tutorial would never start, and the roster would stay locked until the next start of the
	// game.
	WhenStageIsPassed(Level2Stage, [this] {
		// A scheduled script calls Complete itself, and a tutorial already marked complete must
		// not send its analytics event again.
		if (!scheduled() && !IsMarkedComplete()) Complete();
	});
}

void RosterEquipGearTutorialController::SetupTutorialBinders() {
	// This covers a relic that is already owned when the player is on the second stage; the binder
	// below covers one that arrives later.
	disposables.Add(playerCache.currentStageBinder().BindAndInvoke(this, [this](const AreaIndex& stage) {
		IEquipmentsReader::Equipments relics;
		equipmentsCache.AggregateEquipmentsOfSet(FirstRelicSet, relics);
		if (stage == Level2Stage && !IsDone() && !relics.empty()) TryStartTutorial();
	}));
	disposables.Add(
		equipmentsCache.equipmentsAddedBinder().Bind(this, [this](const IEquipmentsReader::Equipment& relic) {
			if (relic->set() == FirstRelicSet && !IsDone()) TryStartTutorial();
		}));
}

Task<> RosterEquipGearTutorialController::Script(std::int8_t) {
	const Critter lead = rosterCache.GetPartyMember(0);
	director->KeepWalking();
	// The menu must be unlocked before OpenRoster, or the player could not follow the lesson.
	uiState.SetRosterMenuLocked(false);
	co_await director->Say(TutorialDirector::WillowPose, {"tutorial_dialogue_gearequip1", "ftue_gearEquip_1", lead});
	const auto roster = co_await SharedLessons::OpenRoster(*director);
	co_await director->PointAt([roster] { return roster->GetWeaponSlot(); });
	co_await SharedLessons::EquipFirstWeapon(*director, roster);
	co_await SharedLessons::AdmireRelic(*director, lead);
	Complete();
}

void RosterEquipGearTutorialController::Complete() {
	// Unlocks again because the stage callback can complete the tutorial without Script having
	// run.
	uiState.SetRosterMenuLocked(false);
	BaseTutorialController::Complete();
	analytics.SendEvent("EquipGearTutorialCompleted", false);
}

} // namespace critters
