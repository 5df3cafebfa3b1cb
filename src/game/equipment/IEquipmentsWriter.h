#pragma once

#include "base/collections/OrderedSet.h"
#include "game/equipment/IEquipmentsReader.h"

class CharacterEquipmentInstance;
class InventoryStorage;

// Changes the relics that the screens show in the inventory.
class IEquipmentsWriter : public IEquipmentsReader {
public:
	using Instance = std::shared_ptr<CharacterEquipmentInstance>;

	// Keeps the storage's own relics, so it must be a copy of the saved one.
	virtual void SetCache(const InventoryStorage& inventoryStorage) = 0;

	// Both throw ArgumentException when there is none.
	virtual Instance GetInstance(const std::string& equipmentUniqueId) const = 0;
	virtual const OrderedSet<Instance>& GetEquipmentsOfType(EquipmentType equipmentType) const = 0;

	// The first stores a copy, the second this very object.
	virtual void Add(const ICharacterEquipmentInstance& equipmentInstance) = 0;
	virtual void Add(Instance equipmentInstance) = 0;
	// Takes the relic out and gives it. An id that is not stored is logged and gives null.
	virtual Instance Withdraw(const std::string& equipmentUniqueId) = 0;
	virtual void WithdrawMany(const std::vector<std::string>& equipmentIds) = 0;
	// The relic no longer counts as new.
	virtual void InspectEquipment(const std::string& equipmentUniqueId) = 0;
	// Copies the values into the stored relic of the same unique id.
	virtual void UpdateItem(const CharacterEquipmentInstance& equipmentInstance) = 0;
};
