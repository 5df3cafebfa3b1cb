#pragma once

#include "game/equipment/IEquipmentsReader.h"
#include "game/requests/IBrokerReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

class Economy;
class EquipmentUpgradePopupViewController;

// Teaches the player to upgrade and equip the first headwear. Starts after NewEquipGearTutorialController.
class NewUpgradeGearTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "UpgradeGear";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	Task<> UpgradeRelic(std::shared_ptr<EquipmentUpgradePopupViewController> workshop, std::uint8_t rank);

	Economy& economy = Inject();
	IEquipmentsReader& equipmentsCache = Inject();
	IBrokerReader& broker = Inject();
};

} // namespace critters
