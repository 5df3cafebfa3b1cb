/*
 * Borrows the global generator for a roll and then restores its state, while weighted picks draw
 * from an engine of their own.
 */
#include "velmora/base/random/RandomChoice.h"

#include <numeric>

namespace velmora {

std::int32_t GetSimpleRoll(const RandomState& state) {
	const RandomState saved = Random::state();
	Random::SetState(state);
	const std::int32_t roll = Random::Range(0, 100);
	Random::SetState(saved);
	return roll;
}

std::int32_t ChooseByWeight(const std::vector<std::int32_t>& weights) {
	const double total = std::accumulate(
		weights.begin(), weights.end(), 0.0, [](double sum, std::int32_t weight) { return sum + std::max(weight, 0); });
	if (total <= 0) return -1;
	double left = RandomEngine().NextDouble() * total;
	std::int32_t chosen = -1;
	// For weights 2, 0, 3, a start of 1.5 ends on index 0, but a start of 2 drops to 0 and moves
	// on to index 2.
	for (std::size_t index = 0; index < weights.size() && left >= 0; ++index) {
		if (weights[index] > 0) {
			chosen = static_cast<std::int32_t>(index);
			left -= weights[index];
		}
	}
	return chosen;
}

} // namespace velmora
