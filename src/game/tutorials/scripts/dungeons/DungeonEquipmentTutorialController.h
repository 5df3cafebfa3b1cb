#pragma once

#include "game/equipment/IEquipmentsReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Teaches the player to equip the party leader with an item from the first dungeon. Not used by any list of tutorials.
// Off as shipped.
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

} // namespace critters
