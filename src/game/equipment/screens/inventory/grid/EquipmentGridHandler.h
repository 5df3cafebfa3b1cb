#pragma once

#include "game/equipment/EquipmentSet.h"
#include "game/ui/lists/IVirtualGridHandler.h"
#include "velmora/base/Owned.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/scene/Ref.h"

#include <span>

namespace velmora {
class Object;
}

namespace critters {

class EquipmentCard;
class EquipmentGridView;
class EquipmentHandler;
class EquipmentInfoManager;
class EquipmentService;
class ICharacterEquipmentInstance;
class IconCacheProvider;
class IEquipmentsReader;

// Fills a virtual grid with all equipment in the inventory, grouped by set; the groups can be collapsed. It updates
// itself when items are added or removed, pools its cards and headers, and keeps one selected item. Scrolling an item
// into view clears its "new" badge.
class EquipmentGridHandler : public Owned, public IVirtualGridWithHeadersHandler, public IDisposable {
public:
	using Item = std::shared_ptr<ICharacterEquipmentInstance>;

	BindableEvent<Ref<EquipmentCard>> onSelect{true};

	EquipmentGridHandler(
		IEquipmentsReader& equipmentsCache, const EquipmentInfoManager& info, EquipmentService& equipmentService)
		: equipmentsCache(equipmentsCache), equipmentInfoManager(info), equipmentService(equipmentService) {}

	// Call it once. Shows the inventory with all groups expanded, and keeps it up to date.
	void Present(EquipmentGridView& view, std::shared_ptr<IconCacheProvider> icons);
	void ToggleGroupExpansion(EquipmentSet::SetEffect setEffect);
	// Scrolls to the first item of this type. Its group is expanded.
	void ShowFirst(EquipmentType type);
	// Null clears the selection.
	void Select(const EquipmentCard* card);

	void OnHeaderBecameVisible(int groupIndex, VirtualGridHeaderContainer& container) override;
	void OnHeaderBecameInvisible(int groupIndex, VirtualGridHeaderContainer& container) override;
	void OnCellBecameVisible(int index, VirtualGridCellContainer& container) override;
	void OnCellBecameInvisible(int index, VirtualGridCellContainer& container) override;
	void OnCellUpdate(int index, VirtualGridCellContainer& container) override;
	void Dispose() override;

protected:
	struct EquipmentCellData {
		Item item;
		std::shared_ptr<EquipmentHandler> handler = {}; // created when the item is first shown
		bool checked = false;
	};
	struct EquipmentGroup {
		const EquipmentSet* set = nullptr;
		std::vector<EquipmentCellData> equipment = {};
		bool isExpanded = true;
	};

	virtual void OnCardTapped(EquipmentCellData&, EquipmentCard& card);
	void RefreshVisibleCells();

	std::vector<EquipmentGroup> sortedGroups; // including the empty ones

private:
	void ReadInventory();
	void AddEquipment(const Item& item);
	void RemoveEquipment(std::span<const Item> items);
	void UpdateGridData();
	std::vector<int> GroupCounts() const;
	void OnCellTapped(int index);
	void SetupCard(EquipmentCard& card, EquipmentCellData& cell);
	// Each of these returns null when there is no match.
	EquipmentGroup* GroupOf(EquipmentSet::SetEffect setEffect);
	EquipmentGroup* VisibleGroupAt(int groupIndex);
	EquipmentCellData* CellAt(int globalIndex);

	IEquipmentsReader& equipmentsCache;
	const EquipmentInfoManager& equipmentInfoManager;
	EquipmentService& equipmentService;

	Ref<EquipmentGridView> view;
	std::shared_ptr<IconCacheProvider> iconCacheProvider;
	std::vector<Ref<Object>> availableCards;
	std::vector<Ref<Object>> availableHeaders;
	Item selectedItem;
	Disposables disposables;
};

} // namespace critters
