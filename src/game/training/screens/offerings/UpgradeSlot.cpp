/*
 * Switches the parts of an upgrade slot on and off and fills them. Availability and content are
 * independent: SetAvailability only swaps the open and the locked layout, while both Show methods
 * call Clean first, so that a critter card and an item cell are not shown together. UpgradeSlots
 * applies these steps to the whole row.
 */
#include "game/training/screens/offerings/UpgradeSlot.h"

#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/ItemType.h"

namespace critters {

void UpgradeSlot::List(Members& m) {
	m("availableSlotLayout", availableSlotLayout)("lockedSlotLayout", lockedSlotLayout);
	m("characterCardView", characterCardView)("itemCellView", itemCellView)("slotButton", slotButton);
}

void UpgradeSlot::SetAvailability(bool isAvailable) {
	available_ = isAvailable;
	availableSlotLayout->SetActive(isAvailable);
	lockedSlotLayout->SetActive(!isAvailable);
}

void UpgradeSlot::ShowCritter(std::shared_ptr<NewCharacterHandler> critter) {
	Clean();
	characterCardView->SetActive(true);
	characterCardView->SetCharacter(std::move(critter));
	characterCardView->SetCardLayout(CardLayout::BasicWithGender);
}

void UpgradeSlot::ShowConsumable(const AdvancedImageCellData& consumable) {
	Clean();
	itemCellView->object().SetActive(true);
	itemCellView->Setup(consumable);
}

void UpgradeSlot::Clean() {
	characterCardView->SetActive(false);
	itemCellView->object().SetActive(false);
}

void UpgradeSlots::OpenFirst(std::size_t count) {
	// With 5 slots and a count of 3, slots 0 to 2 open and slots 3 and 4 are locked. A count above
	// the number of slots opens them all.
	for (std::size_t slot = 0; slot < slots.size(); ++slot) slots[slot]->SetAvailability(slot < count);
}

void UpgradeSlots::Clean() {
	for (const auto& slot : slots) slot->Clean();
}

AdvancedImageCellData ConsumableCellData(ItemType consumable, IconCacheProvider& icons) {
	// The rank is raised by 1 for the cell, so a GetRank of 0 is passed on as 1.
	return {.spriteProvider = icons.GetItemIcon(consumable),
		.frameColor = ToFrameColor(consumable),
		.innerColor = ToInnerFrameColor(consumable),
		.rank = GetRank(consumable) + 1};
}

} // namespace critters
