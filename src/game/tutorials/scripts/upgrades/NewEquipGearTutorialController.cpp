#include "game/tutorials/scripts/upgrades/NewEquipGearTutorialController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/EquipmentType.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IUIStateWriter.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/screens/RosterPopupViewController.h"
#include "game/rules/RewardSource.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

void NewEquipGearTutorialController::Prepare() {
	// The feature is also unlocked by stage, for players who no longer have the item.
	const auto followFeature = [this] {
		uiState.SetRosterMenuLocked(!featuresUnlockService.IsFeatureUnlocked(FeatureType::Gears));
	};
	followFeature();
	disposables.Add(featuresUnlockService.onFeatureUnlockedBinder().Bind(this, followFeature));
	disposables.Add(
		equipmentsCache.equipmentsAddedBinder().Bind(this, &NewEquipGearTutorialController::OnEquipmentAdded));
	for (const auto& relic : equipmentsCache.GetAllEquipments()) OnEquipmentAdded(relic);
}

void NewEquipGearTutorialController::OnEquipmentAdded(const IEquipmentsReader::Equipment& relic) {
	if (relic->source() == RewardSource::BattleBossReward) TryStartTutorial();
}

NewEquipGearTutorialController::Critter NewEquipGearTutorialController::StrongestCritter() const {
	Critter strongest;
	const auto strength = [](const Critter& critter) { return std::pair(critter->rank(), critter->level()); };
	for (const auto& [uniqueId, critter] : rosterCache.roster()) {
		if (critter && (!strongest || strength(critter) > strength(strongest))) strongest = critter;
	}
	return strongest;
}

Task<> NewEquipGearTutorialController::Script(std::int8_t) {
	if (!equipmentsCache.HasEquipmentsForSlot(EquipmentType::Weapon)) co_return Postpone();
	const Critter wearer = StrongestCritter();
	disposables.Add(wearer->onEquipmentChanged().Bind(this, [this] { Complete(false); }));
	co_await director->Say(TutorialDirector::WillowPose, {"tutorial_dialogue_gearequip1", "ftue_gearEquip_1", wearer});
	UnlockFeature(FeatureType::Gears);
	const auto roster = co_await SharedLessons::OpenRoster(*director);

	std::vector<TutorialDirector::Target> targets;
	if (const auto card = roster->GetCardByCharacter(wearer); card && roster->selectedCharacter() != wearer)
		targets.push_back(SharedLessons::Fixed(card));
	targets.push_back([roster] { return roster->GetSlotOfType(EquipmentType::Weapon); });
	co_await director->PointAt(targets, {.delay = 0.1});
	co_await SharedLessons::EquipFirstWeapon(*director, roster);
	Complete(false);
	co_await SharedLessons::AdmireRelic(*director, wearer);
	ReleaseQueue();
	disposables.Dispose();
}

} // namespace critters
