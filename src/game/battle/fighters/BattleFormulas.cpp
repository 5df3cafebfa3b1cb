/*
 * Computes the numbers behind hits, type affinities, status resistance and random placement. The
 * functions keep no state and do not call each other; a caller combines their results.
 * Exponentials go through the local Exp, so that results stay equal across platforms.
 */
#include "game/battle/fighters/BattleFormulas.h"

#include "game/critters/AffinitySystemManager.h"
#include "game/data/Economy.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Numbers.h"

namespace critters {

namespace BattleFormulas {
namespace {

constexpr float PlainAffinityBonus = 0.25f;

// The single-precision functions of the standard library differ between platforms. Rounded double results do not.
float Exp(float exponent) { return static_cast<float>(std::exp(static_cast<double>(exponent))); }

bool Overlap(Traits left, Traits right) { return (left & right) != Traits::Neutral; }

} // namespace

float MitigatedDamage(float damage, float defense, float coefA, std::int32_t coefB) {
	// Without this exit, a negative defense would raise the damage above its full value. The
	// damage is returned unrounded here.
	if (defense <= 0) return damage;
	// With coefA 0.85 and coefB 1500, a defense of 1500 keeps 1 - 0.85 * (1 - 1/e), about 0.463,
	// so 100 damage becomes 47.
	const float keptShare = 1 - coefA * (1 - Exp(-defense / static_cast<float>(coefB)));
	return static_cast<float>(RoundUp(keptShare * damage));
}

float AffinityMultiplier(
	Traits skillTraits, Traits targetTraits, const IAffinityProvider& affinities, const Economy& economy) {
	if (skillTraits == Traits::Neutral || targetTraits == Traits::Neutral) return 1;
	float advantage = 0;
	for (const std::shared_ptr<AffinitySystemData>& affinity : affinities.GetAffinityList()) {
		if (!Overlap(skillTraits, affinity->trait)) continue;
		// One entry can count both ways and cancel out, if the target has traits on both of its
		// sides.
		if (Overlap(targetTraits, affinity->strongAgainst)) ++advantage;
		if (Overlap(targetTraits, affinity->weakAgainst)) --advantage;
	}
	if (affinities.IncrementalAffinity())
		return 1 + std::max(economy.AffinityMultiplier() * advantage, -economy.AffinityMultiplierReductionCap());
	// Here only the sign of the balance matters: the result is 0.75, 1 or 1.25, however many
	// entries match.
	return 1 + PlainAffinityBonus * std::clamp(advantage, -1.0f, 1.0f);
}

double ResistChance(float accuracy, float resistance) {
	// Two exponential curves that meet at the knee.
	constexpr double knee = 0.3;
	// Equal values give a lead of 0 and a chance of about 0.075; a resistance 100 points ahead
	// gives about 0.885.
	const double lead = (static_cast<double>(resistance) - accuracy) / 100;
	if (accuracy - resistance > -30) return 0.03 + 0.27 * Exp(static_cast<float>(6 * (lead - knee)));
	return knee + 2.0 / 3 * (1.0 - Exp(static_cast<float>(3 * (knee - lead))));
}

CharacterStat SpecificResistance(CharacterStat stat) {
	using enum CharacterStat;
	switch (stat) {
	case Burn: return BurnResistance;
	case Slow: return SlowResistance;
	case Poison: return PoisonResistance;
	case Doom: return DoomResistance;
	case Confusion: return ConfusionResistance;
	case Stun: return StunResistance;
	case Sleep: return SleepResistance;
	default: return None;
	}
}

Vector2 RandomAnnulus(float minRadius, float maxRadius, float minAngle, float maxAngle) {
	const double angle = Random::Range(minAngle, maxAngle);
	const float inner = minRadius * minRadius;
	// The root spreads the points evenly over the area. From radius 0 to 2, a draw of 0.25 gives
	// radius 1, whose disc holds a quarter of the area.
	const float radius = std::sqrt(inner + (maxRadius * maxRadius - inner) * Random::Value());
	return {static_cast<float>(std::cos(angle)) * radius, static_cast<float>(std::sin(angle)) * radius};
}

float PercentRoll() { return static_cast<float>(Random::Range(0, 100)); }

} // namespace BattleFormulas

} // namespace critters
