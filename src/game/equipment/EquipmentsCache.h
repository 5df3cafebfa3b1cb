/*
 * Holds the inventory's items in memory, with one map by unique id and two more that group shared
 * pointers to items by slot and by set. An item that enters or leaves therefore has to do so in
 * all three maps, and the counters have to follow. The counters are events themselves, so a badge
 * can bind to a number instead of asking for it again and again.
 */
#pragma once

#include "game/equipment/IEquipmentsWriter.h"
#include "game/requests/BaseCache.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

class EquipmentInfoManager;

// The cache of the equipment in the inventory. It is indexed by unique id, slot and set, so that no screen has to
// search it, and keeps counters of all items and of new ones.
class EquipmentsCache : public BaseCache, public IEquipmentsWriter {
public:
	explicit EquipmentsCache(const EquipmentInfoManager& equipmentInfoManager);

	IEventBinder<Equipment>& equipmentsAddedBinder() const override { return equipmentAdded; }
	IEventBinder<Equipment>& equipmentsRemovedBinder() const override { return equipmentRemoved; }
	IEventBinder<Equipments>& manyEquipmentsRemovedBinder() const override { return equipmentsRemoved; }
	IEventBinder<std::int32_t>& totalNewItemsBinder() const override { return totalNewItems; }
	// At() needs an entry for the slot, so typeNews has to hold a counter for it before a screen
	// asks for the binder.
	IEventBinder<std::int32_t>& equipmentTypeNews(EquipmentType type) const override { return *typeNews.At(type); }
	IEventBinder<std::int32_t>& GetNewItemsBinder(EquipmentSet::SetEffect setEffect) const override;
	IEventBinder<std::int32_t>& GetCountBinder(EquipmentSet::SetEffect setEffect) const override;
	Equipment GetEquipment(const std::string& equipmentUniqueId) const override;
	void AggregateEquipmentsOfType(EquipmentType equipmentType, Equipments& equipmentInstances) const override;
	void AggregateEquipmentsOfSet(EquipmentSet::SetEffect setEffect, Equipments& equipmentInstances) const override;
	Equipments GetAllEquipments() const override;
	std::int32_t totalStoredEquipments() const override { return static_cast<std::int32_t>(equipments.size()); }
	bool HasEquipmentsForSlot(EquipmentType equipmentSlot) const override;

	void SetCache(const InventoryStorage& inventoryStorage) override;
	Instance GetInstance(const std::string& uniqueId) const override { return equipments.At(uniqueId); }
	const OrderedSet<Instance>& GetEquipmentsOfType(EquipmentType equipmentType) const override;
	void Add(const ICharacterEquipmentInstance& equipmentInstance) override;
	void Add(Instance equipmentInstance) override;
	Instance Withdraw(const std::string& equipmentUniqueId) override;
	void WithdrawMany(const std::vector<std::string>& equipmentIds) override;
	void InspectEquipment(const std::string& equipmentUniqueId) override;
	void UpdateItem(const CharacterEquipmentInstance& equipmentInstance) override;

private:
	using Counter = BindableEvent<std::int32_t>;
	using SetEffect = EquipmentSet::SetEffect;

	std::shared_ptr<Counter> MakeCounter();
	// Removes an item from all indexes, without updating the counters.
	Instance Unlist(const std::string& uniqueId);
	// Unlist leaves the counters alone, so taking an item out needs a separate update of the
	// counts. The change is signed and can go up or down.
	void Count(const CharacterEquipmentInstance& relic, std::int32_t change);
	void CountNew(SetEffect set, EquipmentType slot, std::int32_t change);

	// Held by reference, so the manager has to outlive the cache.
	const EquipmentInfoManager& equipmentInfoManager;
	OrderedMap<std::string, Instance> equipments;
	// An item is filed under its slot and set. If either changed while it is stored, it would stay
	// under the old key.
	OrderedMap<EquipmentType, OrderedSet<Instance>> equipmentsByType;
	OrderedMap<SetEffect, OrderedSet<Instance>> equipmentsBySet;
	// The binder getters hand out references to counters. Behind a shared pointer a counter keeps
	// its address, even if the map moves its entries.
	OrderedMap<SetEffect, std::shared_ptr<Counter>> equipmentSetCounts;
	OrderedMap<SetEffect, std::shared_ptr<Counter>> equipmentSetNews;
	OrderedMap<EquipmentType, std::shared_ptr<Counter>> typeNews;
	// Mutable because the const getters return binders that are not const: a reader may subscribe
	// but not change the items.
	mutable BindableEvent<Equipment> equipmentAdded{true};
	mutable BindableEvent<Equipment> equipmentRemoved{true};
	mutable BindableEvent<Equipments> equipmentsRemoved{true};
	mutable Counter totalNewItems;
};

} // namespace critters
