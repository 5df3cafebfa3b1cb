#pragma once

#include "game/equipment/EquipmentSet.h"

#include <optional>

class EquipmentDictionary;

// The icons of equipment: by slot, by set, and by both. What the dictionary lacks throws ArgumentException.
class EquipmentResourcesManager {
public:
	explicit EquipmentResourcesManager(const EquipmentDictionary& equipmentDictionary)
		: equipmentDictionary(equipmentDictionary) {}

	// The neutral icon of an empty slot.
	const AtlasSprite& GetEquipmentDefaultIconAddress(EquipmentType equipmentType) const;
	// The unknown icon for Undefined, none for a slot that does not exist.
	std::optional<AtlasSprite> GetEquipmentIconAddress(
		EquipmentType equipmentType, EquipmentSet::SetEffect setEffect) const;
	const AtlasSprite& GetEquipmentSetIconAddress(EquipmentSet::SetEffect setEffect) const;

private:
	const EquipmentDictionary& equipmentDictionary;
};
