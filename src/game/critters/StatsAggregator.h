#pragma once

#include "base/collections/OrderedMap.h"
#include "game/critters/CharacterStat.h"

#include <string>
#include <vector>

// One stat outside of battle: its base value, what items, sets and skills add, what they multiply it with, and the
// whole number that results. Each contribution stands under the id of its source.
class StatsAggregator {
public:
	std::int32_t baseValue() const { return baseValue_; }
	std::int32_t value() const { return value_; }
	// What the value was before the bonuses of skills and sets.
	std::int32_t valueWithoutBonus() const { return valueWithoutBonus_; }

	void UpdateCharacter(std::int32_t baseValue);
	// Of two contributions under one id the later one counts.
	void AddFlatModifier(const std::string& id, float amount);
	void RemoveFlatModifier(const std::string& id);
	// 20 percent multiply by 1.2.
	void AddMultiplier(const std::string& id, float value, bool isPercentage);
	void RemoveMultiplier(const std::string& id);

	// What is added from here on counts as bonus.
	void StartCalculatingBonus() { valueWithoutBonus_ = value_; }
	void Reset();

private:
	// A stat has few sources, so looking through them is faster than a map.
	struct Contribution {
		std::string id;
		float amount;
	};
	using Contributions = std::vector<Contribution>;

	static void Put(Contributions& contributions, const std::string& id, float amount);
	static void Remove(Contributions& contributions, const std::string& id);
	void RecalculateValue();

	std::int32_t baseValue_ = 0;
	Contributions flatModifiers;
	Contributions multipliers;
	std::int32_t valueWithoutBonus_ = 0;
	std::int32_t value_ = 0;
};

using CharacterStats = OrderedMap<CharacterStat, StatsAggregator>;

// Resets every stat but None, and adds those that are missing.
void Prepare(CharacterStats& stats);
