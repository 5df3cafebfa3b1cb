#pragma once

#include "game/equipment/CharacterItemEffect.h"

namespace critters {

class CharacterEquipmentInstance;

// Raises the item by one level. Every fourth level, from level 3 on, also unlocks or improves a secondary effect.
void Upgrade(CharacterEquipmentInstance& item);

// A short label such as "Attack%"; empty for effects that no equipment has.
const char* RuneEffectToString(CharacterItemEffect effect);

} // namespace critters
