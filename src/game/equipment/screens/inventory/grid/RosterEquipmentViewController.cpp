/*
 * Passes calls from the equipment tab on to the grid handler, and publishes the cards that the
 * handler selects through onSelectEquipment. Setup has to come first, because it stores the view
 * that Present and the scrolling methods dereference. Present ignores the slot type and hands the
 * grid to the handler once.
 */
#include "game/equipment/screens/inventory/grid/RosterEquipmentViewController.h"

#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/equipment/screens/inventory/grid/EquipmentGridHandler.h"
#include "game/equipment/screens/inventory/grid/EquipmentGridView.h"
#include "game/equipment/screens/inventory/grid/RosterEquipmentInventoryView.h"

namespace critters {

void RosterEquipmentViewController::Setup(
	RosterEquipmentInventoryView& inventoryView, std::shared_ptr<IconCacheProvider> icons) {
	view = &inventoryView;
	iconCacheProvider = std::move(icons);
	view->equipmentDetailsTooltip->WithOptions(EquipmentTooltipOptions::Upgrade | EquipmentTooltipOptions::Equip);
	gridHandler->onSelect.Bind(this, [this](const Ref<EquipmentCard>& card) { onSelectEquipment.Set(card); });
}

void RosterEquipmentViewController::Present(EquipmentType) {
	if (!std::exchange(presented, true)) gridHandler->Present(*view->grid, iconCacheProvider);
}

void RosterEquipmentViewController::ResetScrollPosition() {
	// Until Present has run, the handler has not been given the grid, so the reset is skipped.
	if (presented) view->grid->virtualGrid->ResetViewport();
}

void RosterEquipmentViewController::StopScrolling() { view->grid->virtualGrid->scrollRect->Stop(); }

void RosterEquipmentViewController::Select(EquipmentCard& card) { gridHandler->Select(&card); }

// Selecting null clears the selection.
void RosterEquipmentViewController::Deselect() { gridHandler->Select(nullptr); }

void RosterEquipmentViewController::ShowFirst(EquipmentType type) { gridHandler->ShowFirst(type); }

void RosterEquipmentViewController::Dispose() { gridHandler->Dispose(); }

} // namespace critters
