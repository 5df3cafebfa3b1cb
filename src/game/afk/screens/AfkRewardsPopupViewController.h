#pragma once

#include "game/afk/screens/AfkRewardsPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "velmora/base/collections/OrderedSet.h"

namespace critters {

class AfkService;
class AreasManager;
class DifficultyManager;
class Economy;
class EquipmentBalanceManager;
class EquipmentInfoManager;
class IAfkRewardsReader;
class IEquipmentsReader;
class IPlayerCacheReader;
class IRewarder;
class IRosterReader;

// Presents the idle rewards until they are collected. Equipment can be sold on the spot. Its price is shown in the
// wallet at once but reaches the save only with the collection, so dismissing the popup takes it back.
class AfkRewardsPopupViewController final : public AnimatedPopupViewController<AfkRewardsPopupView> {
public:
	NAMED(AfkRewardsPopupViewController);
	// The rewarder animates the collected rewards above the battle, since this popup closes meanwhile.
	AfkRewardsPopupViewController(std::shared_ptr<IRewarder> gameplayViewRewarder, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDismiss() override;

	void SetupTooltip();
	void PresentAfkRewards();
	std::vector<AfkCritterProgress> SimulateParty();
	void UpdateHeader();
	void PresentTooltip(const Ref<AfkEquipmentCell>& cell);
	void SellAfkEquipment(const std::shared_ptr<EquipmentHandler>& equipment);
	void CollectAfkRewards();
	Task<> RevertSales();

	const Economy& economy = Inject();
	const EquipmentBalanceManager& balanceManager = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	const AreasManager& areasManager = Inject();
	const DifficultyManager& difficultyManager = Inject();
	const IPlayerCacheReader& playerCacheReader = Inject();
	const IEquipmentsReader& equipmentsReader = Inject();
	IRosterReader& rosterReader = Inject();
	const IAfkRewardsReader& afkRewardsReader = Inject();
	AfkService& service = Inject();

	const std::shared_ptr<IRewarder> gameplayViewRewarder;
	bool rewardsCollected = false;
	std::int64_t pendingSoftCurrency = 0;
	OrderedSet<std::string> equipmentsToSell;
	Task<> lastSaleFlight;
};

} // namespace critters
