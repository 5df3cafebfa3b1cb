#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/base/collections/OrderedMap.h"

#include <string>
#include <vector>

namespace critters {

// One stat outside of battles: a base value with flat modifiers and multipliers, and the resulting integer. Each
// modifier is stored under the id of its source, so that it can be removed.
class StatsAggregator {
public:
	std::int32_t baseValue() const { return baseValue_; }
	std::int32_t value() const { return value_; }
	// The value without the bonuses of skills and sets.
	std::int32_t valueWithoutBonus() const { return valueWithoutBonus_; }

	void UpdateCharacter(std::int32_t baseValue);
	// A modifier with the same id is replaced.
	void AddFlatModifier(const std::string& id, float amount);
	void RemoveFlatModifier(const std::string& id);
	// 20 percent mean a factor of 1.2.
	void AddMultiplier(const std::string& id, float value, bool isPercentage);
	void RemoveMultiplier(const std::string& id);

	// Modifiers that are added from now on count as bonuses.
	void StartCalculatingBonus() { valueWithoutBonus_ = value_; }
	void Reset();

private:
	// A stat has only a few modifiers, so a linear search is faster than a map.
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

// Resets every stat except None, and adds missing ones.
void Prepare(CharacterStats& stats);

} // namespace critters
