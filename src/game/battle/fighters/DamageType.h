#pragma once

#include "base/Enum.h"

// What changed a fighter's health, or failed to. It decides who reacts and how the floating number looks.
ENUM(DamageType, Skill, Heal, Burn, Regeneration, Thorns, Blind, Dodge, Poison, Doom, Shield);
