#pragma once

#include "engine/math/Geometry.h"
#include "game/critters/CharacterStat.h"
#include "game/critters/Traits.h"

class Economy;
class IAffinityProvider;

// The arithmetic of a fight, apart from whoever fights. All of it is single precision unless it says otherwise, and
// gives the same numbers on every device.
namespace BattleFormulas {

// What is left of a hit after defense, rounded up. At most the share `coefA` is taken off; `coefB` is the defense at
// which about two thirds of that share is.
float MitigatedDamage(float damage, float defense, float coefA, std::int32_t coefB);

// The factor by which a skill's traits are strong or weak against the target's.
float AffinityMultiplier(
	Traits skillTraits, Traits targetTraits, const IAffinityProvider& affinities, const Economy& economy);

// From 3 % to about 97 %; 30 % where resistance leads accuracy by 30.
double ResistChance(float accuracy, float resistance);

// The stat that resists this one in particular, or None.
CharacterStat SpecificResistance(CharacterStat stat);

// A point in a sector of a ring, evenly distributed over its area. Angles are radians. Makes two draws.
Vector2 RandomAnnulus(float minRadius, float maxRadius, float minAngle, float maxAngle);

// A whole number from 0 to 99, to hold against a chance in percent. Makes one draw.
float PercentRoll();

} // namespace BattleFormulas
