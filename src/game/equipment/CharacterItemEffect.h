#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The stats that a piece of equipment can improve. Saves hold the number, so new values come at the end.
ENUM_OF(std::uint8_t, CharacterItemEffect, Undefined, FlatAttack, AttackPercentage, FlatDefense, DefensePercentage,
	FlatHealth, HealthPercentage, FlatCriticalChance, CriticalChancePercentage, FlatCriticalDamage,
	CriticalDamagePercentage, FlatResistance, ResistancePercentage, FlatAccuracy, AccuracyPercentage, FlatSpeed,
	SpeedPercentage, FlatLifeSteal, LifeStealPercentage);

std::string ToLocalizationKey(CharacterItemEffect effect);

} // namespace critters
