#include "game/tutorials/scripts/dungeons/DungeonEquipmentTutorialController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/dungeons/screens/end/DungeonVictoryPopupViewController.h"
#include "game/events/PopupEvents.h"
#include "game/features/IUIStateWriter.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/screens/RosterPopupViewController.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

bool DungeonEquipmentTutorialController::IsDone() {
	for (const Critter& member : rosterCache.GetParty()) {
		if (!member) continue;
		for (const auto& [slot, relic] : member->equipment()) {
			if (relic) return true;
		}
	}
	return BaseTutorialController::IsDone();
}

void DungeonEquipmentTutorialController::Prepare() {
	uiState.SetEquipmentSellEnabled(false);
	uiState.SetCritterRemovalEnabled(false);
	uiState.SetRosterMenuLocked(true);
	uiState.SetDefeatPopupPresentationEnabled(false);
	if (equipmentCache.totalStoredEquipments() > 0 && tutorialCache.freeDungeonPlayed())
		return void(TryStartTutorial());
	disposables.Add(PopupClosedEvent::BindTo<DungeonVictoryPopupViewController>(this, [this] { TryStartTutorial(); }));
}

Task<> DungeonEquipmentTutorialController::Script(std::int8_t) {
	const Critter lead = rosterCache.GetPartyMember(0);
	director->KeepWalking();
	uiState.SetRosterMenuLocked(false);
	uiState.SetEquipmentSellEnabled(true);
	uiState.SetDungeonLeaveEnabled(true);
	// Shown first, since it closes the dungeon list, which would otherwise keep the hand waiting.
	co_await director->Say(
		TutorialDirector::WillowPose, {"dungeon_gear_tutorial_intro", "dungeon_gear_tutorial_intro", lead});
	const auto roster = co_await SharedLessons::OpenRoster(*director);
	co_await director->PointAt([roster] { return roster->GetWeaponSlot(); });
	co_await SharedLessons::EquipFirstWeapon(*director, roster);
	co_await SharedLessons::AdmireRelic(*director, lead);
	Complete();
}

void DungeonEquipmentTutorialController::Complete() {
	BaseTutorialController::Complete();
	uiState.SetCritterRemovalEnabled(true);
	uiState.SetDefeatPopupPresentationEnabled(true);
}

} // namespace critters
