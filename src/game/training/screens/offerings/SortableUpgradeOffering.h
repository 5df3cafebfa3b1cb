#pragma once

#include "game/critters/UpgradeOffering.h"

namespace critters {

// An offering with the data that it is sorted by. The critter that is being trained counts as selected and is listed
// early.
class SortableUpgradeOffering final : public ISortableCharacterData {
public:
	explicit SortableUpgradeOffering(UpgradeOffering offering) : offering(std::move(offering)) {}

	const std::shared_ptr<NewCharacterHandler>& character() const override { return offering.character(); }
	std::int32_t partyIndex() const override { return offering.partyIndex(); }
	bool isConsumable() const override { return offering.isConsumable(); }
	bool isSelected() const override { return selected; }
	bool canRankUp() const override { return offering.canRankUp(); }
	std::int32_t rank() const override { return offering.rank(); }
	std::int32_t level() const override { return offering.level(); }
	std::int32_t rarity() const override { return offering.rarity(); }
	std::string_view name() const override { return offering.name(); }
	bool isNewCharacter() const override { return offering.isNewCharacter(); }
	std::string_view uniqueId() const override { return offering.uniqueId(); }

	UpgradeOffering offering;
	bool selected = false;
};

} // namespace critters
