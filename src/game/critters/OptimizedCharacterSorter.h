#pragma once

#include "game/critters/ISortableCharacterData.h"
#include "game/critters/OrderingMode.h"

#include <algorithm>
#include <span>
#include <vector>

namespace critters {

// The sort order of all lists of critters: the party first, then selected entries, then consumables, then the rest by
// the player's ordering mode. Ties are broken by the unique id, so the result does not depend on the previous order.
class CharacterOrder {
public:
	using Party = std::span<const std::shared_ptr<NewCharacterHandler>>;

	// With forEvolution, critters that can rank up come before the others.
	CharacterOrder(OrderingMode orderingMode, Party party, bool forEvolution)
		: orderingMode(orderingMode), party(party), forEvolution(forEvolution) {}

	bool operator()(const ISortableCharacterData& left, const ISortableCharacterData& right) const;
	std::int32_t GetPartyIndex(const ISortableCharacterData& data) const;

private:
	OrderingMode orderingMode;
	Party party;
	bool forEvolution;
};

// Uses a stable sort, so that equal consumables keep their positions and check marks.
namespace OptimizedCharacterSorter {

template<class T>
void Sort(std::vector<T>& data, OrderingMode orderingMode, CharacterOrder::Party party = {}) {
	std::ranges::stable_sort(data, CharacterOrder(orderingMode, party, false));
}

template<class T>
void SortForEvolution(std::vector<T>& data, OrderingMode orderingMode, CharacterOrder::Party party = {}) {
	std::ranges::stable_sort(data, CharacterOrder(orderingMode, party, true));
}

// -1 when the critter is not in the list.
template<class T>
std::int32_t FindCharacterIndex(const std::vector<T>& data, const NewCharacterHandler* character) {
	const auto found = std::ranges::find_if(
		data, [character](const T& entry) { return entry.character().get() == character; });
	return character && found != data.end() ? static_cast<std::int32_t>(found - data.begin()) : -1;
}

} // namespace OptimizedCharacterSorter

} // namespace critters
