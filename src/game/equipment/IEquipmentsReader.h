#pragma once

#include "base/events/BindableEvent.h"
#include "game/equipment/EquipmentSet.h"

#include <memory>
#include <string>
#include <vector>

class ICharacterEquipmentInstance;

// The relics in the inventory as the screens see them, and their changes. Worn relics belong to their critters.
class IEquipmentsReader {
public:
	using Equipment = std::shared_ptr<ICharacterEquipmentInstance>;
	using Equipments = std::vector<Equipment>;

	virtual ~IEquipmentsReader() = default;

	virtual IEventBinder<Equipment>& equipmentsAddedBinder() const = 0;
	virtual IEventBinder<Equipment>& equipmentsRemovedBinder() const = 0;
	// A batch is announced here alone, once for all of its relics.
	virtual IEventBinder<Equipments>& manyEquipmentsRemovedBinder() const = 0;

	// How many relics the player has not looked at yet: in all, for a slot, of a set.
	virtual IEventBinder<std::int32_t>& totalNewItemsBinder() const = 0;
	virtual IEventBinder<std::int32_t>& equipmentTypeNews(EquipmentType equipmentType) const = 0;
	// These three throw ArgumentException for a set that the catalogue lacks, or a relic that is not stored.
	virtual IEventBinder<std::int32_t>& GetNewItemsBinder(EquipmentSet::SetEffect setEffect) const = 0;
	virtual IEventBinder<std::int32_t>& GetCountBinder(EquipmentSet::SetEffect setEffect) const = 0;
	virtual Equipment GetEquipment(const std::string& equipmentUniqueId) const = 0;

	// Both add to the caller's list.
	virtual void AggregateEquipmentsOfType(EquipmentType equipmentType, Equipments& equipmentInstances) const = 0;
	virtual void AggregateEquipmentsOfSet(EquipmentSet::SetEffect setEffect, Equipments& equipmentInstances) const = 0;
	virtual Equipments GetAllEquipments() const = 0;
	virtual std::int32_t totalStoredEquipments() const = 0;
	virtual bool HasEquipmentsForSlot(EquipmentType equipmentSlot) const = 0;
};
