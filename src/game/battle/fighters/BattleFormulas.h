#pragma once

#include "game/critters/CharacterStat.h"
#include "game/critters/Traits.h"
#include "velmora/engine/math/Geometry.h"

namespace critters {

class Economy;
class IAffinityProvider;

// The formulas of battle, free of state. They compute in single precision unless stated otherwise, and give the same
// results on every platform.
namespace BattleFormulas {

// The damage that remains after defense, rounded up. coefA is the largest share that defense can absorb; at the defense
// coefB, about two thirds of that share are absorbed.
float MitigatedDamage(float damage, float defense, float coefA, std::int32_t coefB);

// The damage factor that results from the type affinities of the skill and the target.
float AffinityMultiplier(
	Traits skillTraits, Traits targetTraits, const IAffinityProvider& affinities, const Economy& economy);

// The chance to resist a status, about 0.03 to 0.97. It is 0.3 when the resistance exceeds the accuracy by 30.
double ResistChance(float accuracy, float resistance);

// The stat that gives extra resistance against this one, or None.
CharacterStat SpecificResistance(CharacterStat stat);

// A uniformly distributed random point in a sector of a ring. Angles are in radians. Draws two random numbers.
Vector2 RandomAnnulus(float minRadius, float maxRadius, float minAngle, float maxAngle);

// A random integer from 0 to 99, to be compared with a chance in percent. Draws one random number.
float PercentRoll();

} // namespace BattleFormulas

} // namespace critters
