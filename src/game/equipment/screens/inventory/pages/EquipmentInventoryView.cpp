/*
 * Switches between the page of sets and the page of equipment, and works out how many cards fit in
 * a row. The column count links the parts: the controller passes it to the list's delegate, and
 * GetEquipmentCard uses it to turn an index into a row and a column. Cards are reached through the
 * scroller's row views, so a lookup can see just the rows that have one.
 */
#include "game/equipment/screens/inventory/pages/EquipmentInventoryView.h"

#include "game/critters/ICharacterInstance.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/equipment/screens/inventory/pages/EquipmentCardRow.h"
#include "game/equipment/screens/inventory/pages/SetButton.h"
#include "game/ui/widgets/UiButton.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/Scroller.h"

namespace critters {

void EquipmentInventoryView::List(Members& m) {
	m("equipmentDetailsTooltip", equipmentDetailsTooltip)("returnButton", returnButton)("header", header);
	m("setButtonPrefab", setButtonPrefab)("setCollectionCanvasGroup", setCollectionCanvasGroup);
	m("equipmentSetsParent", equipmentSetsParent)("setsScrollRect", setsScrollRect);
	m("equipmentCollectionCanvasGroup", equipmentCollectionCanvasGroup)("equipmentsScroll", equipmentsScroll);
	m("equipmentRowPrefab", equipmentRowPrefab);
}

EquipmentInventoryView::Columns EquipmentInventoryView::ColumnsFor(float listWidth) {
	constexpr float Margin = 18;
	constexpr float Gap = 12; // part of each cell, but not needed after the last one
	constexpr int MinColumns = 4;
	const float room = listWidth - 2 * Margin;
	const int count = std::max(static_cast<int>(room / CellSize), MinColumns);
	// A width of 800 leaves room for 764, which holds 5 cells of 144, or 720. The padding is (764
	// - 720 + 12) / 2 = 28.
	return {count, static_cast<int>((room - static_cast<float>(count * CellSize) + Gap) / 2)};
}

EquipmentInventoryView::Columns EquipmentInventoryView::GetMaxColumnsAndPadding() const {
	return ColumnsFor(equipmentsScroll->object().transform().rectangle()->width());
}

SetButton& EquipmentInventoryView::AddSetButton() {
	return *setButtonPrefab.Instantiate(equipmentSetsParent.get()).Find<SetButton>();
}

void EquipmentInventoryView::PresentSets() { ShowPage(false); }

void EquipmentInventoryView::PresentEquipments() {
	// The rows are reloaded before the page becomes visible, so the previous set's cards do not
	// show.
	equipmentsScroll->Reload();
	ShowPage(true);
}

void EquipmentInventoryView::ShowPage(bool showsItems) {
	SetVisibility(*setCollectionCanvasGroup, !showsItems);
	SetVisibility(*equipmentCollectionCanvasGroup, showsItems);
	returnButton->SetActive(showsItems);
}

void EquipmentInventoryView::ResetSetsScroll() { setsScrollRect->SetNormalizedPosition({1, 1}); }

Ref<EquipmentCard> EquipmentInventoryView::GetEquipmentCard(int index) {
	const int columns = GetMaxColumnsAndPadding().count;
	// With 5 columns, index 11 is row 2, column 1. This check covers whole rows; a column past the
	// end of a short last row gives null in CardAt.
	if (index < 0 || index / columns >= equipmentsScroll->rowCount()) return nullptr;
	// The jump comes first because CardAt finds nothing in a row without a view.
	equipmentsScroll->JumpTo(index / columns);
	return CardAt(index / columns, index % columns);
}

Ref<EquipmentCard> EquipmentInventoryView::CardAt(int row, int column) const {
	const auto* cards = static_cast<EquipmentCardRow*>(equipmentsScroll->ViewAt(row));
	return cards ? cards->GetCard(column) : nullptr;
}

BaseEquipmentInventoryView::RelicAndCard EquipmentInventoryView::GetFirstRelicAndCard(EquipmentType type) const {
	for (int row = 0; row < equipmentsScroll->rowCount(); ++row) {
		// The null card after a row's last item ends the loop. A row without a view ends it at
		// once, so its items are not searched.
		for (int column = 0; const Ref<EquipmentCard> card = CardAt(row, column); ++column) {
			if (card->equipmentInstance()->equipmentType() == type) return {card->equipmentInstance(), card};
		}
	}
	return {};
}

} // namespace critters
