#pragma once

#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

// A cell of the loot bar, which shows either an item or a piece of equipment.
class MixedCell final : public Component {
public:
	Ref<AdvancedImageCell> imageCell;
	Ref<EquipmentCard> equipmentCard;

	void List(Members& m) override { m("imageCell", imageCell)("equipmentCard", equipmentCard); }
};

// The loot bar of a dungeon run, with the button to leave it. Coins have a cell of their own. Equipment fills the other
// cells from the start, items from the end.
class DungeonGameplayLootView final : public Component {
public:
	Ref<UiButton> leaveButton;

	IEventBinder<>& onLeavePressed() { return leaveButton->clicked(); }
	void Reset();
	// Ignores experience. Loot that finds no free cell is logged and not shown.
	void SetItem(ItemType item, const AdvancedImageCellData& cellData);
	void AddEquipment(std::shared_ptr<EquipmentHandler> equipment);

	void List(Members& m) override;
	void OnCreated() override;

private:
	bool HasFreeCell() const;

	Ref<AdvancedImageCell> coinCell;
	TemplateRef cellTemplate;
	Ref<Object> cellParent;
	std::int32_t cellCount = 0;
	std::vector<Ref<MixedCell>> mixedCells;
	std::map<ItemType, Ref<AdvancedImageCell>> itemCellsMap;
	std::int32_t nextAvailableMixedCell = 0;
	std::int32_t lastAvailableMixedCell = 0;
};

} // namespace critters
