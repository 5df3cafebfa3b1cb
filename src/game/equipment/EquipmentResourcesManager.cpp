/*
 * Looks up icon addresses in two maps of the equipment dictionary, one keyed by slot and one by
 * set. There is no default for a slot or set without an entry.
 */
#include "game/equipment/EquipmentResourcesManager.h"

#include "game/equipment/EquipmentDictionary.h"

namespace critters {

const AtlasSprite& EquipmentResourcesManager::GetEquipmentDefaultIconAddress(EquipmentType equipmentType) const {
	return equipmentDictionary.shapeDataByType().At(equipmentType).shapeSpriteAddress;
}

std::optional<AtlasSprite> EquipmentResourcesManager::GetEquipmentIconAddress(
	EquipmentType equipmentType, EquipmentSet::SetEffect setEffect) const {
	// Comes before the slot is examined, so a set without icons fails even for Undefined, whose
	// icon does not depend on the set.
	const EquipmentSetShapeIcons& icons = equipmentDictionary.iconsBySet().At(setEffect);
	switch (equipmentType) {
	case EquipmentType::Undefined: return AtlasSprite(Atlases::Items, "unknownAttack");
	case EquipmentType::Weapon: return icons.weaponIconAddress;
	case EquipmentType::HeadWear: return icons.headWearIconAddress;
	case EquipmentType::Accessory: return icons.accessoryIconAddress;
	case EquipmentType::Collar: return icons.collarIconAddress;
	case EquipmentType::Armor: return icons.armorIconAddress;
	case EquipmentType::Boot: return icons.bootsIconAddress;
	// Reached only by numbers outside the enum, such as 7, because the cases above cover each
	// named slot.
	default: return std::nullopt;
	}
}

const AtlasSprite& EquipmentResourcesManager::GetEquipmentSetIconAddress(EquipmentSet::SetEffect setEffect) const {
	return equipmentDictionary.iconsBySet().At(setEffect).setIconAddress;
}

} // namespace critters
