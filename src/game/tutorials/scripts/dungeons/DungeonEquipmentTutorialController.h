#pragma once

#include "game/equipment/IEquipmentsReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

// Has the lead critter wear a relic from the first dungeon run. No list holds it.
class DungeonEquipmentTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "DungeonEquipment";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool IsDone() override;
	void Prepare() override;
	void Complete() override;

private:
	Task<> Script(std::int8_t step) override;

	IEquipmentsReader& equipmentCache = Inject();
};
