#pragma once

#include "game/equipment/EquipmentSet.h"
#include "velmora/base/events/BindableEvent.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

class ICharacterEquipmentInstance;

// Read access to the equipment in the inventory. Equipment that is worn belongs to its critter.
class IEquipmentsReader {
public:
	using Equipment = std::shared_ptr<ICharacterEquipmentInstance>;
	using Equipments = std::vector<Equipment>;

	virtual ~IEquipmentsReader() = default;

	virtual IEventBinder<Equipment>& equipmentsAddedBinder() const = 0;
	virtual IEventBinder<Equipment>& equipmentsRemovedBinder() const = 0;
	// Removing several items raises only this event, once for all of them.
	virtual IEventBinder<Equipments>& manyEquipmentsRemovedBinder() const = 0;

	// The number of new items: in total, by slot, and by set.
	virtual IEventBinder<std::int32_t>& totalNewItemsBinder() const = 0;
	virtual IEventBinder<std::int32_t>& equipmentTypeNews(EquipmentType equipmentType) const = 0;
	// These three throw ArgumentException for a set that does not exist or an item that is not in the inventory.
	virtual IEventBinder<std::int32_t>& GetNewItemsBinder(EquipmentSet::SetEffect setEffect) const = 0;
	virtual IEventBinder<std::int32_t>& GetCountBinder(EquipmentSet::SetEffect setEffect) const = 0;
	virtual Equipment GetEquipment(const std::string& equipmentUniqueId) const = 0;

	// Both append to the given list.
	virtual void AggregateEquipmentsOfType(EquipmentType equipmentType, Equipments& equipmentInstances) const = 0;
	virtual void AggregateEquipmentsOfSet(EquipmentSet::SetEffect setEffect, Equipments& equipmentInstances) const = 0;
	virtual Equipments GetAllEquipments() const = 0;
	virtual std::int32_t totalStoredEquipments() const = 0;
	virtual bool HasEquipmentsForSlot(EquipmentType equipmentSlot) const = 0;
};

} // namespace critters
