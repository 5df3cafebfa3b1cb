#pragma once

#include "game/equipment/CharacterItemEffect.h"

class CharacterEquipmentInstance;

// One successful step of upgrading. Every fourth step, from the third on, also unlocks or improves a secondary effect.
void Upgrade(CharacterEquipmentInstance& item);

// A short label such as "Attack%"; empty for effects that no piece has.
const char* RuneEffectToString(CharacterItemEffect effect);
