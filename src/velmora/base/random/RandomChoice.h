#pragma once

#include "velmora/base/collections/Lists.h"
#include "velmora/base/random/Random.h"

#include <utility>
#include <vector>

namespace velmora {

// Picks one item uniformly, with one draw of the gameplay generator. An empty list gives an empty string or pointer;
// types without an empty value throw InvalidOperationException.
template<class T>
const T& Choose(const std::vector<T>& items) {
	if (items.empty()) return NoItem<T>("No items to choose from");
	return items[static_cast<std::size_t>(Random::Range(0, static_cast<std::int32_t>(items.size())))];
}

// Weighted random choice: each item's probability is its share of the total weight.
template<class T>
const T& Choose(const std::vector<std::pair<T, float>>& items) {
	float sum = 0;
	for (const auto& [item, weight] : items) sum += weight;
	float left = Random::Value() * sum;
	for (const auto& [item, weight] : items) {
		if (left < weight) return item;
		left -= weight;
	}
	return NoItem<T>("No items to choose from");
}

// A number from 0 to 99 that depends on the given state alone. The gameplay generator is left unchanged.
std::int32_t GetSimpleRoll(const RandomState& state);

// A weighted random index, from a fresh generator; -1 when no weight is above 0.
std::int32_t ChooseByWeight(const std::vector<std::int32_t>& weights);

// A list for weighted random choice: each item is drawn with its share of the total weight. Items without a positive
// weight are never drawn.
template<class T>
class WeightedList {
public:
	void Add(T item, std::int32_t weight) {
		if (weight > 0) {
			items.push_back(std::move(item));
			weights.push_back(weight);
		}
	}
	bool empty() const { return items.empty(); }

	// An empty list gives a default-constructed value.
	T Draw() const {
		const std::int32_t index = ChooseByWeight(weights);
		return index < 0 ? T() : items[static_cast<std::size_t>(index)];
	}

private:
	std::vector<T> items;
	std::vector<std::int32_t> weights;
};

} // namespace velmora
