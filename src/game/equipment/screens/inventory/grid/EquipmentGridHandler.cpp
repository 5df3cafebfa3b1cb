/*
 * Keeps the inventory as an ordered list of set groups and feeds it to a virtual grid that asks
 * for headers and cards as they scroll into view. Present reads and sorts the inventory, starts
 * the grid and then subscribes to inventory changes and taps. A change edits sortedGroups first
 * and then sends new group counts to the grid. The grid knows only indices, so its callbacks
 * translate them back through VisibleGroupAt and CellAt, which must skip the same groups as
 * GroupCounts does. Cards and headers move between the grid's containers and two pools.
 */
#include "game/equipment/screens/inventory/grid/EquipmentGridHandler.h"

#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentService.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/cards/MakeEquipmentHandler.h"
#include "game/equipment/screens/inventory/StoredEquipment.h"
#include "game/equipment/screens/inventory/grid/EquipmentGridView.h"
#include "game/equipment/screens/inventory/grid/RosterEquipmentHeaderCellView.h"
#include "game/events/SoundEvents.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "velmora/platform/localization/Localizer.h"

#include <unordered_set>

namespace critters {

namespace {

using SetEffect = EquipmentSet::SetEffect;
using CellMotion = VirtualGridCellContainer::Motion;

constexpr Vector2 CellSize{160, 160};
constexpr float HeaderHeight = 90;
constexpr Vector2 Spacing{20, 20};
constexpr Vector2 MinPadding{40, 20};
constexpr int PresentationDelay = 2; // frames

// Sets that are missing here come last.
constexpr std::array GroupOrder{SetEffect::LifePercentage, SetEffect::AttackPercentage, SetEffect::DefensePercentage,
	SetEffect::CritChancePercentage, SetEffect::Accuracy, SetEffect::CooldownReduction, SetEffect::Resistance,
	SetEffect::LifeStealPercentage, SetEffect::MaxHpDestructionPercentage, SetEffect::AutoAttackTrigger,
	SetEffect::BonusHealPercentage, SetEffect::DamagePerLifeMissingPercentage, SetEffect::FreezeChance,
	SetEffect::PoisonChance};

// Projection that lets the standard algorithms compare cells with StoredEquipment::ComesBefore.
constexpr auto ItemOf = [](const auto& cell) -> const ICharacterEquipmentInstance& { return *cell.item; };

// The parent is used only when the pool is empty and a new object is made. A pooled object still
// carries the state of its last use, so the caller must set it up again.
Object& TakeFromPool(std::vector<Ref<Object>>& pool, const TemplateRef& prefab, Object& parent) {
	if (pool.empty()) return prefab.Instantiate(&parent);
	Object& taken = *pool.back();
	pool.pop_back();
	return taken;
}

// Accepts null, so the result of SetContent can be passed on even when the container held nothing.
void ReturnToPool(std::vector<Ref<Object>>& pool, Object* content) {
	if (content) pool.emplace_back(content);
}

} // namespace

void EquipmentGridHandler::Present(EquipmentGridView& gridView, std::shared_ptr<IconCacheProvider> icons) {
	view = &gridView;
	iconCacheProvider = std::move(icons);
	// Must come before the grid asks for counts. It appends to sortedGroups, so a second run
	// without Dispose would enter the sets twice.
	ReadInventory();
	view->virtualGrid->Initialize(
		SharedFrom(this), {}, CellSize, HeaderHeight, Spacing, MinPadding, PresentationDelay, CellMotion::Bounce);
	view->virtualGrid->UpdateGroupCounts(GroupCounts(), UpdateType::Async);
	disposables.Add({
		equipmentsCache.equipmentsAddedBinder().Bind(this, &EquipmentGridHandler::AddEquipment),
		equipmentsCache.equipmentsRemovedBinder().Bind(this, [this](const Item& item) { RemoveEquipment({&item, 1}); }),
		equipmentsCache.manyEquipmentsRemovedBinder().Bind(this, &EquipmentGridHandler::RemoveEquipment),
		view->virtualGrid->onCellTapped().Bind(this, &EquipmentGridHandler::OnCellTapped),
	});
}

void EquipmentGridHandler::ReadInventory() {
	for (const EquipmentSet& set : equipmentInfoManager.GetAllSets()) sortedGroups.push_back({.set = &set});
	// Sorts by position in GroupOrder: LifePercentage is at 0 and PoisonChance at 13. For a
	// missing effect find returns the end, which is greater than any position, and the stable sort
	// keeps such sets in their original order.
	std::ranges::stable_sort(sortedGroups, {},
		[](const EquipmentGroup& group) { return std::ranges::find(GroupOrder, group.set->setEffect); });

	for (Item& item : equipmentsCache.GetAllEquipments()) {
		// Items whose set has no group are left out of the grid.
		if (EquipmentGroup* group = GroupOf(item->set())) group->equipment.push_back({.item = std::move(item)});
	}
	for (EquipmentGroup& group : sortedGroups)
		std::ranges::stable_sort(group.equipment, StoredEquipment::ComesBefore, ItemOf);
}

// Unsubscribes before clearing the groups, so no inventory event works on a half-cleared list.
// Grid callbacks that still arrive find no group or cell and return.
void EquipmentGridHandler::Dispose() {
	disposables.Dispose();
	onSelect.Dispose();
	sortedGroups.clear();
}

void EquipmentGridHandler::AddEquipment(const Item& item) {
	EquipmentGroup* group = GroupOf(item->set());
	if (!group) return;
	auto& cells = group->equipment;
	// Inserts at the sorted position, behind items that compare equal, so the group needs no new
	// sort. This can move the cells in memory, so pointers from CellAt must not be kept across it.
	cells.insert(std::ranges::upper_bound(cells, *item, StoredEquipment::ComesBefore, ItemOf), {.item = item});
	UpdateGridData();
}

// Matches by unique id rather than by pointer, and updates the grid once for the whole batch.
void EquipmentGridHandler::RemoveEquipment(std::span<const Item> items) {
	std::unordered_set<std::string_view> ids;
	for (const Item& item : items) ids.insert(item->uniqueId());
	for (EquipmentGroup& group : sortedGroups)
		std::erase_if(group.equipment, [&](const auto& cell) { return ids.contains(cell.item->uniqueId()); });
	UpdateGridData();
}

void EquipmentGridHandler::ToggleGroupExpansion(SetEffect setEffect) {
	EquipmentGroup* group = GroupOf(setEffect);
	if (!group) return;
	group->isExpanded = !group->isExpanded;
	UpdateGridData();
}

// Searches the groups in display order, collapsed ones included, and does nothing if no item has
// this type. The index counts cells as the grid does: after an expanded group of 5 and a collapsed
// one of 3, a match at position 2 of the next group is cell 5 + 0 + 2 = 7.
void EquipmentGridHandler::ShowFirst(EquipmentType type) {
	int index = 0;
	for (EquipmentGroup& group : sortedGroups) {
		const auto found = std::ranges::find(
			group.equipment, type, [](const auto& cell) { return cell.item->equipmentType(); });
		if (found != group.equipment.end()) {
			// The grid must learn of the expanded group before it can scroll to a cell in it. The
			// exchange yields the old state, so an open group causes no update.
			if (!std::exchange(group.isExpanded, true)) UpdateGridData();
			return view->virtualGrid->ScrollToCell(index + static_cast<int>(found - group.equipment.begin()));
		}
		if (group.isExpanded) index += static_cast<int>(group.equipment.size());
	}
}

void EquipmentGridHandler::UpdateGridData() {
	if (view) view->virtualGrid->UpdateGroupCounts(GroupCounts(), UpdateType::Immediate);
}

// Empty groups are dropped, while collapsed ones stay with a count of 0 and so keep their header.
// Groups of 4, 0, 3 (collapsed) and 2 items give {4, 0, 2}.
std::vector<int> EquipmentGridHandler::GroupCounts() const {
	std::vector<int> counts;
	for (const EquipmentGroup& group : sortedGroups) {
		if (!group.equipment.empty()) counts.push_back(group.isExpanded ? static_cast<int>(group.equipment.size()) : 0);
	}
	return counts;
}

EquipmentGridHandler::EquipmentGroup* EquipmentGridHandler::GroupOf(SetEffect setEffect) {
	const auto group = std::ranges::find(sortedGroups, setEffect, [](const auto& each) { return each.set->setEffect; });
	return group == sortedGroups.end() ? nullptr : &*group;
}

// Turns the grid's group index into a group by counting only those with items. For the sizes 4, 0,
// 3 and 2, index 1 is the group of 3.
EquipmentGridHandler::EquipmentGroup* EquipmentGridHandler::VisibleGroupAt(int groupIndex) {
	for (EquipmentGroup& group : sortedGroups) {
		// The index is decreased only for groups with items, because && stops at an empty one.
		if (!group.equipment.empty() && groupIndex-- == 0) return &group;
	}
	return nullptr;
}

// Finds a cell by its index across the expanded groups. With groups of 4, 3 (collapsed) and 2,
// index 5 leaves 5 - 4 = 1, the second item of the last group. An index past the end gives null.
EquipmentGridHandler::EquipmentCellData* EquipmentGridHandler::CellAt(int globalIndex) {
	auto rest = static_cast<std::size_t>(globalIndex);
	for (EquipmentGroup& group : sortedGroups) {
		if (!group.isExpanded) continue;
		if (rest < group.equipment.size()) return &group.equipment[rest];
		rest -= group.equipment.size();
	}
	return nullptr;
}

void EquipmentGridHandler::OnHeaderBecameVisible(int groupIndex, VirtualGridHeaderContainer& container) {
	const EquipmentGroup* group = VisibleGroupAt(groupIndex);
	if (!group) return;
	Object& content = TakeFromPool(availableHeaders, view->headerPrefab, container.object());
	// SetContent hands back what the container held before, which goes to the pool for reuse.
	ReturnToPool(availableHeaders, container.SetContent(&content));

	const SetEffect effect = group->set->setEffect;
	auto& header = *content.Find<RosterEquipmentHeaderCellView>();
	// A pooled header may still be bound to the set it showed last; without this, a press would
	// toggle that group as well.
	header.onPress.Dispose();
	// Captures the effect, not the group index, which shifts when a group before it gains its
	// first item or loses its last.
	header.onPress.Bind(this, [this, effect] { ToggleGroupExpansion(effect); });
	header.SetData(iconCacheProvider->GetSetIcon(effect), group->set->setColor,
		Localizer::Localize(ToLocalizationNameKey(effect)), group->isExpanded);
}

void EquipmentGridHandler::OnHeaderBecameInvisible(int, VirtualGridHeaderContainer& container) {
	ReturnToPool(availableHeaders, container.SetContent(nullptr));
}

void EquipmentGridHandler::OnCellBecameVisible(int index, VirtualGridCellContainer& container) {
	EquipmentCellData* cell = CellAt(index);
	if (!cell) return;
	Object& content = TakeFromPool(availableCards, view->cellPrefab, container.object());
	SetupCard(*content.Find<EquipmentCard>(), *cell);
	ReturnToPool(availableCards, container.SetContent(&content, CellMotion::BounceAndFade));
	// Called after setting up the card, so that the badge is shown once.
	if (cell->item->isNew()) equipmentService.Inspect(cell->item->uniqueId());
}

void EquipmentGridHandler::OnCellBecameInvisible(int, VirtualGridCellContainer& container) {
	ReturnToPool(availableCards, container.SetContent(nullptr));
}

// Refreshes the card already in the container and takes none from the pool; a container without
// content is skipped.
void EquipmentGridHandler::OnCellUpdate(int index, VirtualGridCellContainer& container) {
	EquipmentCellData* cell = CellAt(index);
	if (cell && container.content()) SetupCard(*container.content()->Find<EquipmentCard>(), *cell);
}

// Writes the checked and selected states even when they are false, since a pooled card may still
// show those of another item.
void EquipmentGridHandler::SetupCard(EquipmentCard& card, EquipmentCellData& cell) {
	// The handler stays in the cell, so scrolling the item out and back in reuses it.
	if (!cell.handler) cell.handler = MakeEquipmentHandler(cell.item, equipmentInfoManager, *iconCacheProvider);
	card.DisableIconFade();
	card.SetInteractable(false); // the cell handles taps
	card.Setup(cell.handler);
	card.SetChecked(cell.checked);
	card.SetSelected(cell.item == selectedItem);
}

void EquipmentGridHandler::OnCellTapped(int index) {
	EquipmentCellData* cell = CellAt(index);
	const VirtualGridCellContainer* container = view->virtualGrid->GetCellContainer(index);
	// A tap is dropped if its index no longer matches a cell or if no card is on display for it.
	if (!cell || !container || !container->content()) return;
	PlayUISoundEvent::Trigger(UiSound::Click);
	OnCardTapped(*cell, *container->content()->Find<EquipmentCard>());
}

void EquipmentGridHandler::OnCardTapped(EquipmentCellData&, EquipmentCard& card) { onSelect.Set(&card); }

// Remembers the item instead of the card, because a card shows other items as the grid scrolls.
// SetupCard compares against it, so the highlight returns when the item scrolls back into view.
void EquipmentGridHandler::Select(const EquipmentCard* card) {
	const Item item = card ? card->equipmentInstance() : nullptr;
	// Refreshes only when the selection really changes; selecting the same item again does
	// nothing.
	if (std::exchange(selectedItem, item) != item) RefreshVisibleCells();
}

void EquipmentGridHandler::RefreshVisibleCells() { view->virtualGrid->RefreshVisibleCells(UpdateType::Immediate); }

} // namespace critters
