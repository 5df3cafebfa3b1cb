/*
 * Turns a critter's stats and purchased skills into one float. Each stat is stored as weight times
 * value in a field of its own, so the order of the setters does not matter and a second call for
 * the same stat replaces the first. GetPower adds the eight terms, multiplies the sum once for
 * each purchased skill, scales it and clears the calculator. GetEffectWeight uses the same weights
 * for equipment effects, so changing a weight changes both results.
 */
#include "game/critters/NewPowerCalculator.h"

#include "game/skills/NewSkillHandler.h"

namespace critters {

namespace {

constexpr std::int32_t AttackWeight = 20;
constexpr std::int32_t DefenseWeight = 20;
constexpr std::int32_t HpWeight = 1;
constexpr std::int32_t CritChanceWeight = 35;
constexpr std::int32_t CritDamageWeight = 25;
constexpr std::int32_t AccuracyWeight = 45;
constexpr std::int32_t ResistanceWeight = 45;
constexpr std::int32_t SpeedWeight = 55;
constexpr std::int32_t PercentageWeight = 50; // for attack, defense and health
constexpr float FinalMultiplier = 0.1f;

float SkillPowerScoreMultiplierByRarity(Rarity rarity) {
	switch (rarity) {
	case Rarity::Common: return 1.05f;
	case Rarity::Uncommon: return 1.08f;
	case Rarity::Rare: return 1.12f;
	case Rarity::Epic: return 1.15f;
	case Rarity::Legendary: return 1.2f;
	default: return 1;
	}
}

// Multiplied as integers and converted afterwards, so that the result is exact.
NewPowerCalculator& Store(NewPowerCalculator& calculator, float& term, std::int32_t weight, std::int32_t value) {
	term = static_cast<float>(weight * value);
	return calculator;
}

} // namespace

NewPowerCalculator& NewPowerCalculator::WithAttack(std::int32_t value) {
	return Store(*this, attack, AttackWeight, value);
}
NewPowerCalculator& NewPowerCalculator::WithDefense(std::int32_t value) {
	return Store(*this, defense, DefenseWeight, value);
}
NewPowerCalculator& NewPowerCalculator::WithHp(std::int32_t value) { return Store(*this, hp, HpWeight, value); }
NewPowerCalculator& NewPowerCalculator::WithCritChance(std::int32_t value) {
	return Store(*this, critChance, CritChanceWeight, value);
}
NewPowerCalculator& NewPowerCalculator::WithCritDamage(std::int32_t value) {
	return Store(*this, critDamage, CritDamageWeight, value);
}
NewPowerCalculator& NewPowerCalculator::WithAccuracy(std::int32_t value) {
	return Store(*this, accuracy, AccuracyWeight, value);
}
NewPowerCalculator& NewPowerCalculator::WithResistance(std::int32_t value) {
	return Store(*this, resistance, ResistanceWeight, value);
}
NewPowerCalculator& NewPowerCalculator::WithSpeed(std::int32_t value) {
	return Store(*this, speed, SpeedWeight, value);
}

// Just these eight stats count; others in the map, such as LifeSteal, leave the power unchanged.
NewPowerCalculator& NewPowerCalculator::WithStats(const CharacterStats& stats) {
	using enum CharacterStat;
	const auto value = [&stats](CharacterStat stat) { return stats.At(stat).value(); };
	return WithAttack(value(Attack))
		.WithDefense(value(Defense))
		.WithHp(value(HP))
		.WithCritChance(value(CriticalChance))
		.WithCritDamage(value(CriticalDamage))
		.WithAccuracy(value(Accuracy))
		.WithResistance(value(Resistance))
		.WithSpeed(value(Speed));
}

NewPowerCalculator& NewPowerCalculator::WithSkills(Skills newSkills) {
	skills = std::move(newSkills);
	return *this;
}

// With attack 100, defense 50, health 1000 and the other stats 0, the sum is 2000 + 1000 + 1000 =
// 4000. One purchased Rare skill raises it to 4480, which gives about 448. The factors multiply
// each other, so two Rare skills give 1.12 * 1.12 = 1.2544.
float NewPowerCalculator::GetPower() {
	float power = attack + defense + hp + critChance + critDamage + accuracy + resistance + speed;
	for (const std::shared_ptr<NewSkillHandler>& skill : skills) {
		if (skill && skill->isPurchased()) power *= SkillPowerScoreMultiplierByRarity(skill->rarity());
	}
	// The sum is already in a local variable, so clearing the fields does not affect the result.
	Reset();
	return power * FinalMultiplier;
}

std::int32_t NewPowerCalculator::GetEffectWeight(CharacterItemEffect effect) {
	using enum CharacterItemEffect;
	switch (effect) {
	case FlatAttack: return AttackWeight;
	case FlatDefense: return DefenseWeight;
	case FlatHealth: return HpWeight;
	case FlatCriticalChance: return CritChanceWeight;
	case FlatCriticalDamage: return CritDamageWeight;
	case FlatAccuracy: return AccuracyWeight;
	case FlatResistance: return ResistanceWeight;
	case FlatSpeed: return SpeedWeight;
	case AttackPercentage:
	case DefensePercentage:
	case HealthPercentage: return PercentageWeight;
	// Effects without a case, such as FlatLifeSteal, weigh 1.
	default: return 1;
	}
}

// A term that is not set again counts as 1 in the next sum, so set all eight stats before every
// GetPower.
void NewPowerCalculator::Reset() {
	skills.clear();
	attack = defense = hp = critChance = critDamage = accuracy = resistance = speed = 1;
}

} // namespace critters
