#pragma once

#include "game/critters/StatsAggregator.h"
#include "game/equipment/CharacterItemEffect.h"

#include <memory>

namespace critters {

class NewSkillHandler;

// Computes the power score, the single number by which players compare critters. A builder: set every stat, then call
// GetPower, which also resets the calculator.
class NewPowerCalculator {
public:
	using Skills = std::vector<std::shared_ptr<NewSkillHandler>>;

	NewPowerCalculator& WithAttack(std::int32_t value);
	NewPowerCalculator& WithDefense(std::int32_t value);
	NewPowerCalculator& WithHp(std::int32_t value);
	NewPowerCalculator& WithCritChance(std::int32_t value);
	NewPowerCalculator& WithCritDamage(std::int32_t value);
	NewPowerCalculator& WithAccuracy(std::int32_t value);
	NewPowerCalculator& WithResistance(std::int32_t value);
	NewPowerCalculator& WithSpeed(std::int32_t value);
	NewPowerCalculator& WithStats(const CharacterStats& stats);
	// Each purchased skill increases the power, depending on its rarity.
	NewPowerCalculator& WithSkills(Skills skills);

	float GetPower();
	void Reset();

	// The weight of an equipment effect in the power score.
	static std::int32_t GetEffectWeight(CharacterItemEffect effect);

private:
	float attack = 0;
	float defense = 0;
	float hp = 0;
	float critChance = 0;
	float critDamage = 0;
	float accuracy = 0;
	float resistance = 0;
	float speed = 0;
	Skills skills;
};

} // namespace critters
