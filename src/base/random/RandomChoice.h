#pragma once

#include "base/collections/Lists.h"
#include "base/random/Random.h"

#include <utility>
#include <vector>

// One item, each with the same chance, by one draw of the game's generator. From an empty list comes an empty text or
// pointer; types without a nothing throw InvalidOperationException.
template<class T>
const T& Choose(const std::vector<T>& items) {
	if (items.empty()) return NoItem<T>("No items to choose from");
	return items[static_cast<std::size_t>(Random::Range(0, static_cast<std::int32_t>(items.size())))];
}

// The same for items with weights: each one's chance is its weight's share of the sum.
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

// A whole number from 0 to 99 that follows from the state alone. The game's generator goes on as if nothing had
// happened.
std::int32_t GetSimpleRoll(const RandomState& state);

// Draws a place by weights, from a new generator of its own; -1 when no weight is above 0.
std::int32_t ChooseByWeight(const std::vector<std::int32_t>& weights);

// Items with weights: each is drawn with its weight's share of the sum. What weighs nothing is never drawn.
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

	// An empty value from an empty list.
	T Draw() const {
		const std::int32_t place = ChooseByWeight(weights);
		return place < 0 ? T() : items[static_cast<std::size_t>(place)];
	}

private:
	std::vector<T> items;
	std::vector<std::int32_t> weights;
};
