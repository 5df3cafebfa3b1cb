#pragma once

#include "velmora/base/Owned.h"

#include <array>
#include <string>

namespace critters {

class EquipmentBalanceManager;
class ICharacterEquipmentInstance;
class IRosterReader;

// Describes party members as comma-separated values. Ranks and levels start at 0; missing values are "null".
class AnalyticsHelper : public Owned {
public:
	AnalyticsHelper(const IRosterReader& roster, const EquipmentBalanceManager& equipmentBalance)
		: roster(roster), equipmentBalance(equipmentBalance) {}

	// Power, rank, level, then the stats outside of battles.
	std::string GetCritterAnalyticsStats(std::int32_t partySlot) const;
	// The id and rank of the first five skills.
	std::string GetCritterAnalyticsSkills(std::int32_t partySlot) const;
	// Fifteen values for each of up to six items. The values of missing items are those of an earlier call.
	std::string GetCritterItems(std::int32_t partySlot);

private:
	static constexpr std::size_t ValuesPerItem = 15;
	using ItemValues = std::array<std::string, ValuesPerItem>;

	ItemValues Describe(const ICharacterEquipmentInstance* item) const;

	const IRosterReader& roster;
	const EquipmentBalanceManager& equipmentBalance;
	std::array<std::string, 6 * ValuesPerItem> valuesBuffer;
};

} // namespace critters
