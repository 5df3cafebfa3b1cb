/*
 * Builds the content of the rewards popup from a finished summary and keeps the equipment cells by
 * unique id, so that single pieces can be removed later. Presses on the cells are passed on
 * through one event, and the view decides nothing about selling or collecting itself.
 */
#include "game/afk/screens/AfkRewardsPopupView.h"

#include "game/afk/screens/AFKCurrencyCell.h"
#include "game/afk/screens/AfkEquipmentCell.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/ScrollView.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr std::size_t CellsPerRow = 5;

} // namespace

void AfkRewardsPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("collectButton", collectButton)("equipmentDetailsTooltip", equipmentDetailsTooltip);
	m("softRewardsPerHour", softRewardsPerHour)("xpRewardsPerHour", xpRewardsPerHour)("setCountLabel", setCountLabel);
	m("scrollView", scrollView)("scrollContainer", scrollContainer)("emptyCellTemplate", emptyCellTemplate);
	m("currencyCellTemplate", currencyCellTemplate)("equipmentCellTemplate", equipmentCellTemplate);
	m("partySlots", partySlots);
}

void AfkRewardsPopupView::Setup(const AfkRewardsSummary& summary) {
	constexpr const char* RateKey = "resources_per_hour_counter";
	Localizer::ApplyLocalization(softRewardsPerHour, RateKey, summary.softRewardsPerHour);
	Localizer::ApplyLocalization(xpRewardsPerHour, RateKey, summary.xpRewardsPerHour);
	// The party needs an entry for each slot view, also for an empty slot, since at() throws if
	// there are fewer.
	for (std::size_t i = 0; i < partySlots.size(); ++i)
		partySlots[i]->Setup(summary.party.at(i), summary.xpPerCharacter);

	currencyCellTemplate.Instantiate(scrollContainer.get())
		.Find<AFKCurrencyCell>()
		->Setup(summary.softCurrencySpriteProvider, summary.softRewards);
	for (const auto& piece : summary.equipmentRewards) {
		const Ref<AfkEquipmentCell> cell = equipmentCellTemplate.Instantiate(scrollContainer.get())
											   .Find<AfkEquipmentCell>();
		cell->Setup(piece);
		cell->onCellPressed().Bind(this, [this, cell](const auto&) { equipmentCellPressed.Set(cell); });
		equipmentCells[piece->uniqueId()] = cell;
	}
	// The 1 stands for the coin cell. With 7 pieces 8 cells are filled, so two empty ones complete
	// the row of 5; with 9 pieces none is added.
	for (std::size_t filled = equipmentCells.size() + 1; filled % CellsPerRow != 0; ++filled)
		emptyCellTemplate.Instantiate(scrollContainer.get());
}

void AfkRewardsPopupView::SetHeaderLocalization(const LocalizedString& header, int count, int maxCount) {
	setCountLabel->SetText(Format("{0} [{1}/{2}]", header, count, maxCount));
}

void AfkRewardsPopupView::RemoveEquipment(const EquipmentHandler& equipment) {
	const auto cell = equipmentCells.extract(equipment.uniqueId());
	// A piece without a cell, such as one already removed, must not bring another empty cell.
	if (!cell) return;
	cell.mapped()->object().Destroy();
	emptyCellTemplate.Instantiate(scrollContainer.get());
}

IEventBinder<Vector2>& AfkRewardsPopupView::onScroll() { return scrollView->changed(); }

} // namespace critters
