#pragma once

#include <memory>
#include <string>

class CharacterEquipmentInstance;

// Changes the equipment that the screens show: what lies in the inventory.
class IEquipmentsWriter {
public:
	virtual ~IEquipmentsWriter() = default;
	// Keeps this very object.
	virtual void Add(std::shared_ptr<CharacterEquipmentInstance> equipmentInstance) = 0;
	// Takes it out and gives it; null when there is none.
	virtual std::shared_ptr<CharacterEquipmentInstance> Withdraw(const std::string& equipmentUniqueId) = 0;
};
