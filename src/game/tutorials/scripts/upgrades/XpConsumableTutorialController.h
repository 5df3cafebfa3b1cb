#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/wallet/IWalletReader.h"

namespace critters {

// Unlocks training when the player gets the first experience consumable, and teaches how to use it.
class XpConsumableTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "XpConsumable";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	std::int64_t CountTreats() const;

	IWalletReader& walletCache = Inject();
};

} // namespace critters
