/*
 * Keeps a stat's integer in step with its base value, flat modifiers and multipliers: a change to
 * one of them recalculates the whole result from the stored parts, so no rounding error builds up
 * over time. The two lists are separate, so the same id may stand in both. The value without bonus
 * isn't touched by a recalculation; it stays as StartCalculatingBonus captured it until the next
 * capture or Reset.
 */
#include "game/critters/StatsAggregator.h"

#include "velmora/base/text/Numbers.h"

#include <algorithm>

namespace critters {

void StatsAggregator::UpdateCharacter(std::int32_t baseValue) {
	baseValue_ = baseValue;
	RecalculateValue();
}

void StatsAggregator::AddFlatModifier(const std::string& id, float amount) {
	Put(flatModifiers, id, amount);
	RecalculateValue();
}

void StatsAggregator::RemoveFlatModifier(const std::string& id) {
	Remove(flatModifiers, id);
	RecalculateValue();
}

void StatsAggregator::AddMultiplier(const std::string& id, float value, bool isPercentage) {
	// Stored as a factor in both cases: 50 percent becomes 1.5, while a plain 1.5 is kept as it
	// is.
	Put(multipliers, id, isPercentage ? 1 + value / 100 : value);
	RecalculateValue();
}

void StatsAggregator::RemoveMultiplier(const std::string& id) {
	Remove(multipliers, id);
	RecalculateValue();
}

void StatsAggregator::Reset() {
	baseValue_ = valueWithoutBonus_ = value_ = 0;
	flatModifiers.clear();
	multipliers.clear();
}

// Replacing in place keeps ids unique in a list, so a source that is applied twice counts once.
void StatsAggregator::Put(Contributions& contributions, const std::string& id, float amount) {
	const auto present = std::ranges::find(contributions, id, &Contribution::id);
	if (present != contributions.end())
		present->amount = amount;
	else
		contributions.push_back({id, amount});
}

// An unknown id erases nothing, so removing a modifier twice does no harm.
void StatsAggregator::Remove(Contributions& contributions, const std::string& id) {
	std::erase_if(contributions, [&id](const Contribution& each) { return each.id == id; });
}

// Flat modifiers come before multipliers, and multipliers compound. Base 100 with a flat 10 and
// two factors of 1.5 gives 110 * 1.5 * 1.5 = 247.5, which is rounded only at the end.
void StatsAggregator::RecalculateValue() {
	double flat = 0;
	for (const Contribution& each : flatModifiers) flat += each.amount;
	float sum = static_cast<float>(flat) + static_cast<float>(baseValue_);
	for (const Contribution& each : multipliers) sum *= each.amount;
	value_ = RoundUp(sum);
}

void Prepare(CharacterStats& stats) {
	for (const EnumInfo::Value& each : EnumInfoOf<CharacterStat>().values()) {
		// Indexing the map creates a missing entry; the value 0 is None and gets none.
		if (each.value != 0) stats[static_cast<CharacterStat>(each.value)].Reset();
	}
}

} // namespace critters
