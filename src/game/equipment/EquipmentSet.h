#pragma once

#include "game/equipment/EquipmentType.h"
#include "game/icons/AtlasSprite.h"
#include "velmora/base/Enum.h"
#include "velmora/engine/math/Color.h"

namespace velmora {
class Members;
}

namespace critters {

// A set of equipment. A critter that wears enough pieces of it gets its bonus.
struct EquipmentSet {
	// Saves hold the number, so new values come at the end.
	NESTED_ENUM(SetEffect, Undefined, AttackPercentage, DefensePercentage, LifePercentage, CritChancePercentage,
		Accuracy, Resistance, LifeStealPercentage, CooldownReduction, MaxHpDestructionPercentage, AutoAttackTrigger,
		BonusHealPercentage, DamagePerLifeMissingPercentage, FreezeChance, PoisonChance);

	SetEffect setEffect{};
	Color setColor;
	std::int32_t neededAmount = 0;   // the number of pieces that a critter must wear
	std::int32_t setValueChange = 0; // the size of the bonus
	std::string setName;

	void List(Members& m);
};

// Both throw ArgumentException for Undefined and unknown effects.
std::string ToLocalizationNameKey(EquipmentSet::SetEffect effect);
std::string ToLocalizationDescriptionKey(EquipmentSet::SetEffect effect);

// The icon and name of an empty slot.
struct EquipmentShapeData {
	EquipmentType equipmentType{};
	AtlasSprite shapeSpriteAddress;
	std::string name;

	void List(Members& m);
};

struct EquipmentSetShapeIcons {
	EquipmentSet::SetEffect setEffect{};
	AtlasSprite setIconAddress;
	AtlasSprite weaponIconAddress;
	AtlasSprite headWearIconAddress;
	AtlasSprite accessoryIconAddress;
	AtlasSprite collarIconAddress;
	AtlasSprite armorIconAddress;
	AtlasSprite bootsIconAddress;

	void List(Members& m);
};

} // namespace critters
