#pragma once

#include "game/critters/StatsAggregator.h"
#include "game/equipment/CharacterItemEffect.h"

#include <memory>

class NewSkillHandler;

// Turns the eight main stats into the one number by which players compare critters. Set every term, then ask for the
// power; asking starts over.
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
	// Each bought skill raises the power, the rarer the more.
	NewPowerCalculator& WithSkills(Skills skills);

	float GetPower();
	void Reset();

	// How much one point of an item's effect counts, by the same measure.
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
