#include "game/dungeons/screens/run/DungeonGameplayLootView.h"

#include "game/logging/AppLogger.h"

namespace critters {

void DungeonGameplayLootView::List(Members& m) {
	m("leaveButton", leaveButton)("coinCell", coinCell);
	m("cellTemplate", cellTemplate)("cellParent", cellParent)("cellCount", cellCount);
}

void DungeonGameplayLootView::OnCreated() {
	for (std::int32_t i = 0; i < cellCount; ++i)
		mixedCells.push_back(cellTemplate.Instantiate(cellParent.get()).Find<MixedCell>());
	Reset();
}

void DungeonGameplayLootView::Reset() {
	nextAvailableMixedCell = 0;
	lastAvailableMixedCell = cellCount - 1;
	for (const auto& cell : mixedCells) {
		cell->imageCell->object().SetActive(false);
		cell->equipmentCard->SetActive(false);
	}
	coinCell->object().SetActive(false);
	itemCellsMap = {{ItemType::SoftCurrency, coinCell}};
}

void DungeonGameplayLootView::SetItem(ItemType item, const AdvancedImageCellData& cellData) {
	if (item == ItemType::Xp) return;
	if (!itemCellsMap.contains(item)) {
		if (!HasFreeCell()) return;
		itemCellsMap[item] = mixedCells[lastAvailableMixedCell--]->imageCell;
	}
	itemCellsMap[item]->object().SetActive(true);
	itemCellsMap[item]->Setup(cellData);
}

void DungeonGameplayLootView::AddEquipment(std::shared_ptr<EquipmentHandler> equipment) {
	if (!HasFreeCell()) return;
	EquipmentCard& card = *mixedCells[nextAvailableMixedCell++]->equipmentCard;
	card.SetActive(true);
	card.Setup(std::move(equipment));
	card.HideNewBadge();
}

bool DungeonGameplayLootView::HasFreeCell() const {
	if (nextAvailableMixedCell <= lastAvailableMixedCell) return true;
	AppLogger::Warn("No more cells available to present dungeon loot");
	return false;
}

} // namespace critters
