/*
 * Keeps one cell for each currency in a map and passes calls on to it. Setup copies the template
 * for a new currency and reuses the cell afterwards. Cells are not removed here: a currency
 * outside the presented set is only hidden and still receives its amounts.
 */
#include "game/ui/wallet/WalletView.h"

#include "game/ui/widgets/Copies.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void WalletView::List(Members& m) { m("cellTemplate", cellTemplate)("cellsParent", cellsParent); }

void WalletView::Setup(
	ItemType currencyType, std::shared_ptr<IAsyncSpriteProvider> sprite, const WalletAmount& amount) {
	// A reference to the map's entry, which is empty for a new currency, so that the assignment
	// below stores the copy in the map.
	Ref<WalletCell>& cell = cells[currencyType];
	if (!cell) {
		cell = &AddCopy(*cellTemplate, *cellsParent);
		cell->object().SetName(NameOf(currencyType));
	}
	cell->Setup(currencyType, std::move(sprite), amount);
}

void WalletView::PresentCurrencies(const PopupCurrencies::Set& currenciesToPresent) {
	// Cells ignore a repeated Show or Hide, so only those whose state changes are animated.
	for (const auto& [currency, cell] : cells) {
		if (currenciesToPresent.Contains(currency))
			cell->Show();
		else
			cell->Hide();
	}
}

void WalletView::UpdateCurrencyAmount(ItemType currencyType, const WalletAmount& amount) {
	if (const auto cell = CellOf(currencyType)) cell->UpdateValue(amount);
}

Vector3 WalletView::UIPosition(ItemType currencyType) const {
	const auto cell = CellOf(currencyType);
	return cell ? cell->iconPosition() : Vector3();
}

void WalletView::DisableMotion() {
	for (const auto& [currency, cell] : cells) cell->DisableMotion();
}

Ref<WalletCell> WalletView::CellOf(ItemType currencyType) const {
	const auto found = cells.find(currencyType);
	return found == cells.end() ? nullptr : found->second;
}

} // namespace critters
