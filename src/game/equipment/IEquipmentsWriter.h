#pragma once

#include "game/equipment/IEquipmentsReader.h"
#include "velmora/base/collections/OrderedSet.h"

namespace critters {

class CharacterEquipmentInstance;
class InventoryStorage;

// Changes the equipment in the inventory that the screens show.
class IEquipmentsWriter : public IEquipmentsReader {
public:
	using Instance = std::shared_ptr<CharacterEquipmentInstance>;

	// Shares the storage's items instead of copying them, so pass a copy of the saved storage.
	virtual void SetCache(const InventoryStorage& inventoryStorage) = 0;

	// Both throw ArgumentException when there is no such item or slot.
	virtual Instance GetInstance(const std::string& equipmentUniqueId) const = 0;
	virtual const OrderedSet<Instance>& GetEquipmentsOfType(EquipmentType equipmentType) const = 0;

	// The first overload stores a copy, the second the object itself.
	virtual void Add(const ICharacterEquipmentInstance& equipmentInstance) = 0;
	virtual void Add(Instance equipmentInstance) = 0;
	// Removes the item and returns it. An unknown id is logged and returns null.
	virtual Instance Withdraw(const std::string& equipmentUniqueId) = 0;
	virtual void WithdrawMany(const std::vector<std::string>& equipmentIds) = 0;
	// Clears the "new" badge.
	virtual void InspectEquipment(const std::string& equipmentUniqueId) = 0;
	// Copies the values into the stored item with the same unique id.
	virtual void UpdateItem(const CharacterEquipmentInstance& equipmentInstance) = 0;
};

} // namespace critters
