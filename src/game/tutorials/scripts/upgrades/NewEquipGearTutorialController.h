#pragma once

#include "game/equipment/IEquipmentsReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Unlocks the roster when the player gets the first equipment from a boss, and teaches how to equip the strongest
// critter.
class NewEquipGearTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "EquipGear";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	void OnEquipmentAdded(const IEquipmentsReader::Equipment& relic);
	Critter StrongestCritter() const;

	IEquipmentsReader& equipmentsCache = Inject();
};

} // namespace critters
