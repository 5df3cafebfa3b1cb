#pragma once

#include "game/critters/StatsAggregator.h"
#include "game/equipment/EquipmentType.h"
#include "velmora/base/Owned.h"

namespace critters {

class EquipmentBalanceManager;
class EquipmentHandler;
class EquipmentInfoManager;
class NewCharacterHandler;
class NewSkillHandler;
class StatsMultiplierHandler;
struct CharacterInformation;

// Computes a critter's stats outside of battles: the species' base values for the rank and level, then the bonuses of
// equipment, purchased skills and equipment sets.
class NewStatsHelper final : public Owned {
public:
	using Skills = std::vector<std::shared_ptr<NewSkillHandler>>;
	using Equipment = OrderedMap<EquipmentType, std::shared_ptr<EquipmentHandler>>;

	NewStatsHelper(const EquipmentBalanceManager& equipmentBalance, const EquipmentInfoManager& equipmentInfo,
		const StatsMultiplierHandler& statsMultiplier)
		: equipmentBalance(equipmentBalance), equipmentInfo(equipmentInfo), statsMultiplier(statsMultiplier) {}

	// Updates the map. Returns whether any value has changed.
	bool GenerateStats(const CharacterInformation& information, std::uint8_t rank, std::uint8_t level,
		const Skills& skills, const Equipment& equipment, CharacterStats& stats) const;
	bool GenerateStats(const NewCharacterHandler& character, CharacterStats& stats) const;

private:
	void AddEquipment(const Equipment& equipment, CharacterStats& stats) const;
	void AddSkills(const Skills& skills, CharacterStats& stats) const;
	void AddSets(const Equipment& equipment, CharacterStats& stats) const;

	const EquipmentBalanceManager& equipmentBalance;
	const EquipmentInfoManager& equipmentInfo;
	const StatsMultiplierHandler& statsMultiplier;
};

} // namespace critters
