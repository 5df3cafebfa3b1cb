#pragma once

#include "game/equipment/screens/upgrade/EquipmentUpgradePopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

class AudioViewController;
class Economy;
class EquipmentInfoManager;
class EquipmentService;
class IBrokerReader;
class IClickable;
class NewCharacterHandler;

// Raises the level of one piece of equipment for coins. An attempt may fail, the more likely the higher the level. The
// rest of the game learns of a success only after the animation has revealed it.
class EquipmentUpgradePopupViewController final : public AnimatedPopupViewController<EquipmentUpgradePopupView> {
public:
	// equippedOn is null for a stored item. In smart purchase mode, missing coins are offered for gems.
	EquipmentUpgradePopupViewController(std::shared_ptr<EquipmentHandler> equipment,
		std::shared_ptr<NewCharacterHandler> equippedOn, bool smartPurchaseMode, ViewControllerContext& context);

	Ref<IClickable> GetUpgradeButton() const;
	Ref<IClickable> GetCloseButton() const;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	// Closed in the middle of an attempt, it still tells of the outcome.
	void OnDismiss() override { AnnounceUpgrade(); }
	void SetupView();
	std::int64_t price() const;
	void OnUpgradePressed();
	Task<> ItemUpgradeSequence(CancellationToken cancellation);
	Task<> Attempt(CancellationToken cancellation);
	void AnnounceUpgrade();

	const Economy& economy = Inject();
	const EquipmentBalanceManager& balanceManager = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	EquipmentService& equipmentService = Inject();
	AudioViewController& audioViewController = Inject();
	IBrokerReader& broker = Inject();
	const std::shared_ptr<EquipmentHandler> equipment;
	const std::shared_ptr<NewCharacterHandler> equippedOn;
	const bool smartPurchaseMode;
	bool hasUnannouncedUpgrade = false;
};
