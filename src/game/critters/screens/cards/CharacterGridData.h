/*
 * Adapts a live critter to the interface that the grid sorter reads, and defines the cycle of a
 * grid's sort button. Apart from the party index and the selection, which are stored here, the
 * sort values are read from the critter at each call, so a level gained later counts in the next
 * sort without a new entry.
 */
#pragma once

#include "game/critters/ISortableCharacterData.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/OrderingMode.h"

namespace critters {

// A critter as an entry in a grid, to be sorted by OptimizedCharacterSorter.
class CharacterGridData : public ISortableCharacterData {
public:
	// The critter must not be null, since most getters dereference it. Without a party index the
	// entry counts as not equipped.
	explicit CharacterGridData(
		std::shared_ptr<NewCharacterHandler> critter, std::int32_t partyIndex = UnknownPartyIndex)
		: critter(std::move(critter)), partyIndex_(partyIndex) {}

	bool isEquipped() const { return partyIndex_ != UnknownPartyIndex; }
	void SetSelected(bool isSelected) { selected = isSelected; }

	const std::shared_ptr<NewCharacterHandler>& character() const override { return critter; }
	std::int32_t partyIndex() const override { return partyIndex_; }
	bool isConsumable() const override { return false; }
	bool isSelected() const override { return selected; }
	bool canRankUp() const override { return false; }
	std::int32_t rank() const override { return critter->rank(); }
	std::int32_t level() const override { return critter->level(); }
	// Sorting by rarity thus follows the numeric order of the enum.
	std::int32_t rarity() const override { return static_cast<std::int32_t>(critter->rarity()); }
	std::string_view name() const override { return critter->name(); }
	bool isNewCharacter() const override { return critter->isNew(); }
	std::string_view uniqueId() const override { return critter->uniqueId(); }

private:
	std::shared_ptr<NewCharacterHandler> critter;
	std::int32_t partyIndex_;
	bool selected = false;
};

// The next order when the player presses a grid's sort button. Throws ArgumentException for the orders of the dex.
inline OrderingMode NextGridOrdering(OrderingMode mode) {
	switch (mode) {
	case OrderingMode::Rank: return OrderingMode::Level;
	case OrderingMode::Level: return OrderingMode::Rarity;
	case OrderingMode::Rarity: return OrderingMode::Rank;
	default: throw ArgumentException("The ordering mode is out of range");
	}
}

} // namespace critters
