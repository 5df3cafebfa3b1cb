/*
 * Answers the sorting and display questions for an offering by asking its critter if it has one,
 * and otherwise by deriving the answer from the consumable's item type. The critter is checked
 * first in each method, so it wins if both are set.
 */
#include "game/critters/UpgradeOffering.h"

#include "game/critters/NewCharacterHandler.h"

namespace critters {

bool UpgradeOffering::canRankUp() const {
	return character_ && character_->upgradeHints().canUpgradeRankBinder().value();
}
std::int32_t UpgradeOffering::rank() const { return character_ ? character_->rank() : GetRank(consumable_); }
// Consumables have no level and report 0.
std::int32_t UpgradeOffering::level() const { return character_ ? character_->level() : 0; }
std::int32_t UpgradeOffering::rarity() const {
	return character_ ? static_cast<std::int32_t>(character_->rarity()) : GetRank(consumable_);
}
std::string_view UpgradeOffering::name() const { return character_ ? character_->name() : std::string_view(); }
bool UpgradeOffering::isNewCharacter() const { return character_ && character_->isNew(); }
std::string_view UpgradeOffering::uniqueId() const {
	// A consumable is identified by the name of its item type, so two offerings of the same type
	// share this id although their Guids may differ.
	return character_ ? character_->uniqueId()
					  : EnumInfoOf<ItemType>().FindName(static_cast<std::int64_t>(consumable_));
}

} // namespace critters
