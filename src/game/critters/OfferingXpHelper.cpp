/*
 * Adds up the experience from offered critters and consumables. XpOf values the critters for all
 * overloads, and the consumables are added to its total. The overloads that take handlers or only
 * offerings first collect the saved records and then call the first one, so a change there affects
 * them too.
 */
#include "game/critters/OfferingXpHelper.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/UpgradeOffering.h"
#include "game/data/Economy.h"
#include "velmora/base/text/Numbers.h"

namespace critters {

namespace {

using Characters = std::vector<std::shared_ptr<ICharacterInstance>>;

// A critter gives the experience that its present level requires. The last level requires none, so there the previous
// level is used.
std::int64_t XpOf(const Economy& economy, const Characters& characters) {
	std::int64_t total = 0;
	for (const std::shared_ptr<ICharacterInstance>& character : characters) {
		if (!character) continue;
		const std::int32_t rank = character->rank();
		// The last level depends on the rank. If it is 30, a critter at level 30 counts with the
		// requirement of level 29, and one at level 12 with that of level 12.
		const bool isAtEnd = character->level() == economy.MaxLevelPerRank(rank);
		total = SafeAdd(total, economy.XpRequiredForLevel(rank, character->level() - (isAtEnd ? 1 : 0)));
	}
	return total;
}

} // namespace

std::int64_t OfferingXpHelper::CalculateOfferingXp(
	const Economy& economy, const Characters& characterOfferings, const std::vector<UpgradeOffering>& offerings) {
	std::int64_t total = XpOf(economy, characterOfferings);
	// Each entry adds its gain once, so three equal consumables need three entries.
	for (const UpgradeOffering& offering : offerings) {
		if (IsXpConsumable(offering.consumable())) {
			total = SafeAdd(total, economy.ConsumableXpGain(offering.consumable()));
		}
	}
	return total;
}

std::int64_t OfferingXpHelper::CalculateOfferingXp(const Economy& economy,
	const std::vector<std::shared_ptr<NewCharacterHandler>>& characterOfferings,
	const std::vector<UpgradeOffering>& offerings) {
	Characters characters;
	for (const std::shared_ptr<NewCharacterHandler>& each : characterOfferings) {
		// Null handlers must be dropped here, because reading the record goes through the pointer.
		if (each) characters.push_back(each->instance());
	}
	return CalculateOfferingXp(economy, characters, offerings);
}

std::int64_t OfferingXpHelper::CalculateOfferingXp(const Economy& economy, const Characters& characterOfferings,
	const OrderedMap<ItemType, std::int64_t>& consumables) {
	std::int64_t total = XpOf(economy, characterOfferings);
	for (const auto& [type, count] : consumables) {
		// Here one entry stands for several items: a count of 3 with a gain of 500 adds 1500.
		if (IsXpConsumable(type)) total = SafeAdd(total, count * economy.ConsumableXpGain(type));
	}
	return total;
}

std::int64_t OfferingXpHelper::CalculateOfferingXp(
	const Economy& economy, const std::vector<UpgradeOffering>& offerings) {
	Characters characters;
	for (const UpgradeOffering& offering : offerings) {
		if (!offering.isNull() && offering.character()) characters.push_back(offering.character()->instance());
	}
	// The offerings are passed on for their consumables. Their critters are not counted twice, as
	// the called overload ignores them.
	return CalculateOfferingXp(economy, characters, offerings);
}

} // namespace critters
