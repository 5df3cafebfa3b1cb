/*
 * Compares two list entries by a chain of criteria, where each one decides only if the entries
 * differ in it. This keeps the order consistent, as sorting requires. Entries that agree in
 * everything, including the unique id, compare as equal.
 */
#include "game/critters/OptimizedCharacterSorter.h"

#include <tuple>

namespace critters {

namespace {

// Higher values are sorted first.
std::tuple<std::int32_t, std::int32_t, std::int32_t> ValuesByMode(
	const ISortableCharacterData& data, OrderingMode mode) {
	// Tuples are compared from left to right. By Level, {20, 3, 1} comes before {20, 2, 5}: the
	// levels are equal, so rank decides and rarity is not reached.
	switch (mode) {
	case OrderingMode::Level: return {data.level(), data.rank(), data.rarity()};
	case OrderingMode::Rarity: return {data.rarity(), data.rank(), data.level()};
	default: return {data.rank(), data.level(), data.rarity()};
	}
}

} // namespace

std::int32_t CharacterOrder::GetPartyIndex(const ISortableCharacterData& data) const {
	// An index stored in the entry takes precedence; the party is searched only if there is none
	// and the entry has a critter.
	if (data.partyIndex() != ISortableCharacterData::UnknownPartyIndex || !data.character()) return data.partyIndex();
	const auto member = std::ranges::find(party, data.character());
	return member == party.end() ? ISortableCharacterData::UnknownPartyIndex
								 : static_cast<std::int32_t>(member - party.begin());
}

bool CharacterOrder::operator()(const ISortableCharacterData& left, const ISortableCharacterData& right) const {
	const std::int32_t leftIndex = GetPartyIndex(left);
	const std::int32_t rightIndex = GetPartyIndex(right);
	if (leftIndex != rightIndex) return leftIndex < rightIndex;
	if (left.isSelected() != right.isSelected()) return left.isSelected();
	if (forEvolution && left.canRankUp() != right.canRankUp()) return left.canRankUp();
	if (left.isConsumable() != right.isConsumable()) return left.isConsumable();
	const auto leftValues = ValuesByMode(left, orderingMode);
	const auto rightValues = ValuesByMode(right, orderingMode);
	if (leftValues != rightValues) return leftValues > rightValues;
	if (left.name() != right.name()) return left.name() < right.name();
	if (left.isNewCharacter() != right.isNewCharacter()) return left.isNewCharacter();
	return left.uniqueId() < right.uniqueId();
}

} // namespace critters
