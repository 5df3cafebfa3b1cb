#pragma once

#include "base/Owned.h"

#include <array>
#include <string>

class EquipmentBalanceManager;
class ICharacterEquipmentInstance;
class IRosterReader;

// Writes what a member of the party is worth as values with commas between them. Ranks and levels count from 0; what is
// missing is "null".
class AnalyticsHelper : public Owned {
public:
	AnalyticsHelper(const IRosterReader& roster, const EquipmentBalanceManager& equipmentBalance)
		: roster(roster), equipmentBalance(equipmentBalance) {}

	// Power, rank, level, then the stats without changes of battle.
	std::string GetCritterAnalyticsStats(std::int32_t partySlot) const;
	// The id and rank of each of the first five skills.
	std::string GetCritterAnalyticsSkills(std::int32_t partySlot) const;
	// Fifteen values for each of up to six items. Places beyond the critter's items keep what an earlier call wrote.
	std::string GetCritterItems(std::int32_t partySlot);

private:
	static constexpr std::size_t ValuesPerItem = 15;
	using ItemValues = std::array<std::string, ValuesPerItem>;

	ItemValues Describe(const ICharacterEquipmentInstance* item) const;

	const IRosterReader& roster;
	const EquipmentBalanceManager& equipmentBalance;
	std::array<std::string, 6 * ValuesPerItem> valuesBuffer;
};
