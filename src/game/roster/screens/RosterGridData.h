#pragma once

#include "game/critters/ISortableCharacterData.h"
#include "game/critters/NewCharacterHandler.h"

// One critter of the roster's grid, as the sorter reads it.
class RosterGridData final : public ISortableCharacterData {
public:
	// A negative index stands for a critter outside the party.
	RosterGridData(std::shared_ptr<NewCharacterHandler> critter, std::int32_t partyIndex)
		: critter(std::move(critter)), partyIndex_(partyIndex < 0 ? UnknownPartyIndex : partyIndex) {}

	bool isInParty() const { return partyIndex_ != UnknownPartyIndex; }
	void SetSelected(bool isSelected) { selected = isSelected; }

	const std::shared_ptr<NewCharacterHandler>& character() const override { return critter; }
	std::int32_t partyIndex() const override { return partyIndex_; }
	bool isConsumable() const override { return false; }
	bool isSelected() const override { return selected; }
	bool canRankUp() const override { return false; }
	std::int32_t rank() const override { return critter->rank(); }
	std::int32_t level() const override { return critter->level(); }
	std::int32_t rarity() const override { return static_cast<std::int32_t>(critter->rarity()); }
	std::string_view name() const override { return critter->name(); }
	bool isNewCharacter() const override { return critter->isNew(); }
	std::string_view uniqueId() const override { return critter->uniqueId(); }

private:
	std::shared_ptr<NewCharacterHandler> critter;
	std::int32_t partyIndex_;
	bool selected = false;
};
