#pragma once

#include "game/equipment/screens/upgrade/EquipmentUpgradePopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class AudioViewController;
class Economy;
class EquipmentInfoManager;
class EquipmentService;
class IBrokerReader;
class IClickable;
class NewCharacterHandler;

// Upgrades a piece of equipment for coins. The higher its level, the more likely an attempt fails. The caches are
// updated only after the animation has revealed a success.
class EquipmentUpgradePopupViewController final : public AnimatedPopupViewController<EquipmentUpgradePopupView> {
public:
	NAMED(EquipmentUpgradePopupViewController);
	// equippedOn is null for an item in the inventory. In smart purchase mode, missing coins can be bought with gems.
	EquipmentUpgradePopupViewController(std::shared_ptr<EquipmentHandler> equipment,
		std::shared_ptr<NewCharacterHandler> equippedOn, bool smartPurchaseMode, ViewControllerContext& context);

	Ref<IClickable> GetUpgradeButton() const;
	Ref<IClickable> GetCloseButton() const;
	// From the press until the outcome has been shown.
	bool isUpgrading() const { return upgrading; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	// If the popup closes during an attempt, the update is raised here.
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
	bool upgrading = false;
};

} // namespace critters
