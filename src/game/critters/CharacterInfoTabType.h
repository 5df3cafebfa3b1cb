#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/Exception.h"

namespace critters {

// The tabs of the critter information screen.
ENUM_OF(std::uint8_t, CharacterInfoTabType, Undefined, Skills, Equipment, SimpleEquipment);

// The localization key of the tab's label.
inline std::string_view ToKey(CharacterInfoTabType tabType) {
	switch (tabType) {
	case CharacterInfoTabType::Skills: return "character_skills_tab";
	case CharacterInfoTabType::Equipment:
	case CharacterInfoTabType::SimpleEquipment: return "character_equipment_tab";
	default: throw ArgumentException("The tabType is out of range");
	}
}

} // namespace critters
