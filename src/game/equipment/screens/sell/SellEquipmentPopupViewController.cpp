/*
 * Lets the player tick items in a grid, shows what they would bring in, and sells them together.
 * The grid handler owns the selection, and this controller asks it for the selected items whenever
 * it needs totals or ids. A tap arrives through onSelect and updates the tooltip and the totals.
 * Sell collects the ids, raises onEquipmentSell, makes the sale, presents the reward and closes
 * the popup.
 */
#include "game/equipment/screens/sell/SellEquipmentPopupViewController.h"

#include "game/data/Economy.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentService.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/sell/SellEquipmentGridHandler.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/rewards/RewardFlights.h"

namespace critters {

SellEquipmentPopupViewController::SellEquipmentPopupViewController(
	std::shared_ptr<IRewarder> rewarder, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  rewarder(std::move(rewarder)),
	  gridHandler(Own(Make<SellEquipmentGridHandler>(
		  resolver.Reference<IEquipmentsReader>(), resolver.Reference<EquipmentInfoManager>(), equipmentService))) {}

Task<> SellEquipmentPopupViewController::OnLoadComplete(CancellationToken) {
	using Self = SellEquipmentPopupViewController;
	view->equipmentDetailsTooltip->WithOptions(EquipmentTooltipOptions::None);
	gridHandler->Present(*view->grid, SharedFrom(&iconCacheProvider()));
	disposables.Add({
		view->closeButton->clicked().Bind(this, &Self::Close),
		view->cancelButton->clicked().Bind(this, &Self::Close),
		view->selectAllButton->clicked().Bind(this, &Self::SelectAll),
		view->sellButton->clicked().Bind(this, &Self::Sell),
		gridHandler->onSelect.Bind(this, &Self::OnEquipmentTicked),
	});
	// Nothing has been tapped yet, so this first call replaces whatever text the labels start
	// with.
	UpdateTotals();
	co_return;
}

void SellEquipmentPopupViewController::OnEquipmentTicked(const Ref<EquipmentCard>& card) {
	EquipmentDetailsTooltip& tooltip = *view->equipmentDetailsTooltip;
	const auto& item = card->equipmentInstance();
	// The handler has already flipped the flag. A newly ticked item opens the tooltip with its
	// sale price, while unticking closes it just when it shows that same item.
	if (gridHandler->IsEquipmentSelected(item))
		tooltip.Present(
			{}, card->equipmentHandler(), equipmentBalanceManager, economy.EquipmentSellPrice(item->rank()));
	else if (tooltip.equipment() == card->equipmentHandler())
		tooltip.Hide();
	UpdateTotals();
}

void SellEquipmentPopupViewController::SelectAll() {
	gridHandler->CheckAllEquipment();
	// Checking everything sets the flags directly and does not go through the tap handler, so the
	// totals are updated here.
	UpdateTotals();
}

void SellEquipmentPopupViewController::UpdateTotals() {
	const auto items = gridHandler->GetSelectedEquipment();
	std::int64_t total = 0;
	for (const auto& item : items) total += economy.EquipmentSellPrice(item->rank());
	view->SetRelicAmount(items.size());
	view->SetTotalSellValue(total);
}

void SellEquipmentPopupViewController::Sell() {
	std::vector<std::string> ids;
	for (const auto& item : gridHandler->GetSelectedEquipment()) ids.push_back(item->uniqueId());
	// An empty selection raises no event and leaves the popup open.
	if (ids.empty()) return;
	onEquipmentSell.Trigger();
	rewarder->PresentAndApply(equipmentService.SellMany(std::move(ids)), RewardSource::EquipmentSell,
		RewardFlights::Scattered(view->object().transform().worldPosition(), /*forceShowWallet*/ false));
	Close();
}

} // namespace critters
