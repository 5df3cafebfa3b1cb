/*
 * Wraps either a critter or a consumable behind the interface for sortable critters, so that both
 * can stand in one list. Which of the two it is follows from the fields: a critter pointer makes
 * it a critter, and a defined item type without such a pointer makes it a consumable. The pointer
 * is shared with other holders, so the answers change along with the critter.
 */
#pragma once

#include "game/critters/ISortableCharacterData.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/Guid.h"

namespace critters {

// A critter or consumable that the player gives to improve another critter.
class UpgradeOffering final : public ISortableCharacterData {
public:
	UpgradeOffering() = default;
	UpgradeOffering(Guid id, ItemType consumable, std::int32_t partyIndex = UnknownPartyIndex)
		: id_(id), consumable_(consumable), partyIndex_(partyIndex) {}
	UpgradeOffering(
		Guid id, std::shared_ptr<NewCharacterHandler> character, std::int32_t partyIndex = UnknownPartyIndex)
		: id_(id), character_(std::move(character)), partyIndex_(partyIndex) {}

	const Guid& id() const { return id_; }
	// Undefined for a critter.
	ItemType consumable() const { return consumable_; }
	// Passing null to an offering that was built from a critter leaves it without content, so
	// isNull becomes true. On a consumable, a critter takes precedence and isConsumable becomes
	// false.
	void SetCharacter(std::shared_ptr<NewCharacterHandler> character) { character_ = std::move(character); }
	void SetPartyIndex(std::int32_t partyIndex) { partyIndex_ = partyIndex; }
	// Both parts are needed: an offering with content but an empty id counts as null, and so does
	// one with an id but neither consumable nor critter.
	bool isNull() const { return id_.isEmpty() || (consumable_ == ItemType::Undefined && !character_); }

	const std::shared_ptr<NewCharacterHandler>& character() const override { return character_; }
	std::int32_t partyIndex() const override { return partyIndex_; }
	bool isConsumable() const override { return consumable_ != ItemType::Undefined && !character_; }
	// An offering doesn't track selection itself, so it reports false throughout.
	bool isSelected() const override { return false; }
	bool canRankUp() const override;
	// For a consumable, the rank also serves as rarity.
	std::int32_t rank() const override;
	std::int32_t level() const override;
	std::int32_t rarity() const override;
	std::string_view name() const override;
	bool isNewCharacter() const override;
	std::string_view uniqueId() const override;

private:
	Guid id_;
	ItemType consumable_{};
	std::shared_ptr<NewCharacterHandler> character_;
	std::int32_t partyIndex_ = UnknownPartyIndex;
};

} // namespace critters
