#pragma once

#include "game/equipment/EquipmentSet.h"

#include <optional>

namespace critters {

class EquipmentDictionary;

// The icons of equipment, by slot, by set, and by both. Throws ArgumentException for an icon that is not configured.
class EquipmentResourcesManager {
public:
	explicit EquipmentResourcesManager(const EquipmentDictionary& equipmentDictionary)
		: equipmentDictionary(equipmentDictionary) {}

	// The icon of an empty slot.
	const AtlasSprite& GetEquipmentDefaultIconAddress(EquipmentType equipmentType) const;
	// The "unknown" icon for Undefined; empty for an invalid slot.
	std::optional<AtlasSprite> GetEquipmentIconAddress(
		EquipmentType equipmentType, EquipmentSet::SetEffect setEffect) const;
	const AtlasSprite& GetEquipmentSetIconAddress(EquipmentSet::SetEffect setEffect) const;

private:
	const EquipmentDictionary& equipmentDictionary;
};

} // namespace critters
