/*
 * Builds the localization keys of slots and set effects, and lists the fields of the equipment
 * records under their names. Both key tables are indexed by the number of the enum value, so their
 * order has to follow the enums and a new value needs a new entry at the end.
 */
#include "game/equipment/EquipmentSet.h"

#include "velmora/base/Exception.h"
#include "velmora/base/records/Members.h"

#include <array>

namespace critters {

std::string ToLocalizationKey(EquipmentType type) {
	constexpr std::array keys{"Undefined", "weapon_equipment_name", "headwear_equipment_name",
		"accessory_equipment_name", "collar_equipment_name", "armor_equipment_name", "boot_equipment_name"};
	const auto index = static_cast<std::size_t>(type);
	// A number beyond the table falls back to the first entry: 6 gives the boot key, 7 gives
	// "Undefined".
	return keys[index < keys.size() ? index : 0];
}

namespace {

std::string KeyStem(EquipmentSet::SetEffect setEffect) {
	constexpr std::array stems{"attack", "defense", "life", "crit_chance", "accuracy", "resistance", "lifesteal",
		"speed", "destruction", "counter_attack", "bonus_heal", "fury", "freeze", "poison"};
	// Undefined is 0, and subtracting 1 wraps around to the largest size_t, so the single check
	// below rejects it together with numbers that are too high. PoisonChance, 14, gives 13, the
	// last stem.
	const auto index = static_cast<std::size_t>(setEffect) - 1;
	if (index >= stems.size()) throw ArgumentException("setEffect: " + NameOf(setEffect) + " has no text");
	return std::string(stems[index]) + "_set_effect";
}

} // namespace

// AttackPercentage, for example, gives "attack_set_effect_name".
std::string ToLocalizationNameKey(EquipmentSet::SetEffect effect) { return KeyStem(effect) + "_name"; }
std::string ToLocalizationDescriptionKey(EquipmentSet::SetEffect effect) { return KeyStem(effect) + "_description"; }

void EquipmentSet::List(Members& m) {
	m("setEffect", setEffect)("setColor", setColor)("neededAmount", neededAmount);
	m("setValueChange", setValueChange)("setName", setName);
}

void EquipmentShapeData::List(Members& m) {
	m("equipmentType", equipmentType)("shapeSpriteAddress", shapeSpriteAddress)("name", name);
}

void EquipmentSetShapeIcons::List(Members& m) {
	m("setEffect", setEffect)("setIconAddress", setIconAddress)("weaponIconAddress", weaponIconAddress);
	m("headWearIconAddress", headWearIconAddress)("accessoryIconAddress", accessoryIconAddress);
	m("collarIconAddress", collarIconAddress)("armorIconAddress", armorIconAddress)(
		"bootsIconAddress", bootsIconAddress);
}

} // namespace critters
