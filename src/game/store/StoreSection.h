#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/math/Color.h"

namespace critters {

enum class ConsumeSource : std::int32_t;

ENUM(StoreSection, None, SpecialBundle, Charm, RotatingCharacters, RotatingEquipments, RotatingConsumables, Coin, Gem,
	Dungeon);

// An unknown section is logged and treated as undefined.
ConsumeSource ToConsumeSource(StoreSection section);
std::string ToLocalizationKey(StoreSection section);
Color ToColor(StoreSection section);

} // namespace critters
