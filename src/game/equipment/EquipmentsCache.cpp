/*
 * Keeps the inventory's items in three indexes, by id, by slot and by set, which share the same
 * instances, along with counters of stored and new items. Adding and withdrawing update the
 * indexes first, then the counters, and raise the added or removed event last, so listeners find
 * the lists already up to date. SetCache has to run before items are added, because it creates the
 * counters of each set.
 */
#include "game/equipment/EquipmentsCache.h"

#include "game/critters/CharacterInstance.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/logging/AppLogger.h"
#include "game/save/storages/InventoryStorage.h"

#include <map>

namespace critters {

namespace {

void Change(BindableEvent<std::int32_t>& counter, std::int32_t change) { counter.Set(counter.value() + change); }

// A null group means that the slot or set has no entry yet. Existing contents of the list stay, so
// a caller can gather several groups in one list.
void Append(const OrderedSet<IEquipmentsWriter::Instance>* group, IEquipmentsReader::Equipments& list) {
	if (!group) return;
	for (const auto& relic : *group) list.push_back(relic);
}

} // namespace

EquipmentsCache::EquipmentsCache(const EquipmentInfoManager& equipmentInfoManager)
	: equipmentInfoManager(equipmentInfoManager) {
	DisposeWithCache(equipmentAdded, equipmentRemoved, equipmentsRemoved, totalNewItems);
	for (const EquipmentType slot : ValuesOf<EquipmentType>()) typeNews.Set(slot, MakeCounter());
}

std::shared_ptr<EquipmentsCache::Counter> EquipmentsCache::MakeCounter() {
	const auto counter = std::make_shared<Counter>();
	disposables.Add(counter);
	return counter;
}

void EquipmentsCache::SetCache(const InventoryStorage& inventoryStorage) {
	// These counters must exist before the items are added below, since Add counts each item in
	// its set.
	for (const EquipmentSet& set : equipmentInfoManager.GetAllSets()) {
		equipmentSetCounts.Set(set.setEffect, MakeCounter());
		equipmentSetNews.Set(set.setEffect, MakeCounter());
	}
	for (const auto& [uniqueId, relic] : inventoryStorage.equipments) {
		if (relic) Add(relic);
	}
}

IEventBinder<std::int32_t>& EquipmentsCache::GetNewItemsBinder(SetEffect setEffect) const {
	return *equipmentSetNews.At(setEffect);
}

IEventBinder<std::int32_t>& EquipmentsCache::GetCountBinder(SetEffect setEffect) const {
	return *equipmentSetCounts.At(setEffect);
}

EquipmentsCache::Equipment EquipmentsCache::GetEquipment(const std::string& equipmentUniqueId) const {
	return GetInstance(equipmentUniqueId);
}

// Refers to the live group, which changes with each Add and Withdraw, so don't withdraw its items
// while iterating over it.
const OrderedSet<EquipmentsCache::Instance>& EquipmentsCache::GetEquipmentsOfType(EquipmentType equipmentType) const {
	return equipmentsByType.At(equipmentType);
}

void EquipmentsCache::AggregateEquipmentsOfType(EquipmentType equipmentType, Equipments& equipmentInstances) const {
	Append(equipmentsByType.Find(equipmentType), equipmentInstances);
}

void EquipmentsCache::AggregateEquipmentsOfSet(SetEffect setEffect, Equipments& equipmentInstances) const {
	Append(equipmentsBySet.Find(setEffect), equipmentInstances);
}

EquipmentsCache::Equipments EquipmentsCache::GetAllEquipments() const {
	Equipments all;
	for (const auto& [uniqueId, relic] : equipments) all.push_back(relic);
	return all;
}

bool EquipmentsCache::HasEquipmentsForSlot(EquipmentType equipmentSlot) const {
	const OrderedSet<Instance>* group = equipmentsByType.Find(equipmentSlot);
	// A group stays in the map after its last item has been withdrawn, so finding it is not
	// enough.
	return group && !group->empty();
}

// Stores a new instance, so later changes to the caller's object don't reach the inventory; the
// overload below shares the instance it is given.
void EquipmentsCache::Add(const ICharacterEquipmentInstance& equipmentInstance) {
	Add(std::make_shared<CharacterEquipmentInstance>(equipmentInstance));
}

void EquipmentsCache::Add(Instance relic) {
	equipments.Set(relic->uniqueId(), relic);
	equipmentsByType[relic->equipmentType()].Add(relic);
	equipmentsBySet[relic->set()].Add(relic);
	Count(*relic, 1);
	equipmentAdded.Set(relic);
}

EquipmentsCache::Instance EquipmentsCache::Withdraw(const std::string& equipmentUniqueId) {
	const Instance relic = Unlist(equipmentUniqueId);
	if (!relic) return nullptr;
	Count(*relic, -1);
	equipmentRemoved.Set(relic);
	return relic;
}

// Sums up the changes and then raises each event once, so that selling many items does not redraw the screens for each.
void EquipmentsCache::WithdrawMany(const std::vector<std::string>& equipmentIds) {
	struct SetChange {
		std::int32_t stored = 0;
		OrderedMap<EquipmentType, std::int32_t> newBySlot;
	};
	// Two new weapons and an old boot of one set add up to stored -3 and -2 for Weapon, so the
	// set's count changes once by -3 and the counters of new items once by -2.
	std::map<SetEffect, SetChange> changes;
	Equipments withdrawn;
	for (const std::string& id : equipmentIds) {
		const Instance relic = Unlist(id);
		// Unlist has already logged the unknown id. An id that occurs twice ends here the second
		// time.
		if (!relic) continue;
		withdrawn.push_back(relic);
		SetChange& change = changes[relic->set()];
		--change.stored;
		if (relic->isNew()) --change.newBySlot[relic->equipmentType()];
	}
	// All items have left the indexes by now, so a listener that reads the cache during these
	// events finds the final lists.
	for (const auto& [set, change] : changes) {
		Change(*equipmentSetCounts.At(set), change.stored);
		for (const auto& [slot, count] : change.newBySlot) CountNew(set, slot, count);
	}
	equipmentsRemoved.Set(std::move(withdrawn));
}

void EquipmentsCache::InspectEquipment(const std::string& equipmentUniqueId) {
	const Instance relic = equipments.ValueOr(equipmentUniqueId, nullptr);
	if (!relic) return AppLogger::Error("Trying to inspect non-existing equipment " + equipmentUniqueId);
	// Keeps the counters from going down twice when the same item is inspected again.
	if (!relic->isNew()) return;
	relic->SetNew(false);
	CountNew(relic->set(), relic->equipmentType(), -1);
}

// Overwrites the shared instance in place, so the indexes still lead to it. Neither they nor the
// counters are rebuilt, so the slot, the set and the "new" flag have to stay the same.
void EquipmentsCache::UpdateItem(const CharacterEquipmentInstance& equipmentInstance) {
	*GetInstance(equipmentInstance.uniqueId()) = equipmentInstance;
}

EquipmentsCache::Instance EquipmentsCache::Unlist(const std::string& uniqueId) {
	// This copy of the pointer keeps the item available for the two removals below and for the
	// caller after the map has dropped it.
	const Instance relic = equipments.ValueOr(uniqueId, nullptr);
	if (!relic) {
		AppLogger::Error("Trying to withdraw non-existing equipment " + uniqueId);
		return nullptr;
	}
	equipments.Remove(uniqueId);
	equipmentsByType.At(relic->equipmentType()).Remove(relic);
	equipmentsBySet.At(relic->set()).Remove(relic);
	return relic;
}

void EquipmentsCache::Count(const CharacterEquipmentInstance& relic, std::int32_t change) {
	// Read before raising any event, since a listener may clear the badge.
	const bool isNew = relic.isNew();
	Change(*equipmentSetCounts.At(relic.set()), change);
	if (isNew) CountNew(relic.set(), relic.equipmentType(), change);
}

// A new item is counted three times, for its set, for its slot and in the total, so the three
// counters have to change together.
void EquipmentsCache::CountNew(SetEffect set, EquipmentType slot, std::int32_t change) {
	Change(*equipmentSetNews.At(set), change);
	Change(*typeNews.At(slot), change);
	Change(totalNewItems, change);
}

} // namespace critters
