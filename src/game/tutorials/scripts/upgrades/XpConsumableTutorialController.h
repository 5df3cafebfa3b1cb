#pragma once

#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/wallet/IWalletReader.h"

// Opens training when the first treat is found, and has it fed to a critter.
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
