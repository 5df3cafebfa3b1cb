#pragma once

#include "game/equipment/IEquipmentsReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// After the first boss, teaches the player to equip the party leader with an item that increases health. Off as
// shipped.
class RosterEquipGearTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "EquipGear";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;
	void Prepare() override;
	void Complete() override;

private:
	Task<> Script(std::int8_t step) override;
	void SetupTutorialBinders();

	IEquipmentsReader& equipmentsCache = Inject();
};

} // namespace critters
