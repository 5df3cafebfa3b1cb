/*
 * Bundles the shared services into one object, so that a critter takes a single argument instead
 * of nine. It only stores the references it is given and hands them out as public members; it
 * creates and destroys none of them.
 */
#pragma once

#include "velmora/base/Owned.h"

namespace critters {

// Declarations are enough here because only references are stored. Code that calls a service
// includes its header itself.
class CharacterRepository;
class Economy;
class EquipmentInfoManager;
class IRosterReader;
class ISkillStatProvider;
class IWalletReader;
class NewStatsHelper;
struct CharacterSkillRepository;
struct CritterSkillSlotSystemRepository;

// The services that every live critter needs.
class CritterServices final : public Owned {
public:
	CritterServices(const Economy& economy, const CharacterRepository& characterRepository,
		const CharacterSkillRepository& skillRepository, const CritterSkillSlotSystemRepository& skillSlots,
		const NewStatsHelper& statsHelper, const EquipmentInfoManager& equipmentInfoManager,
		const ISkillStatProvider& skillStats, const IRosterReader& roster, const IWalletReader& wallet)
		: economy(economy),
		  characterRepository(characterRepository),
		  skillRepository(skillRepository),
		  skillSlots(skillSlots),
		  statsHelper(statsHelper),
		  equipmentInfoManager(equipmentInfoManager),
		  skillStats(skillStats),
		  roster(roster),
		  wallet(wallet) {}

	// Every service must outlive this object and whatever keeps a reference from it. All are
	// const, so critters can read them but not change them through here.
	const Economy& economy;
	const CharacterRepository& characterRepository;
	const CharacterSkillRepository& skillRepository;
	const CritterSkillSlotSystemRepository& skillSlots;
	const NewStatsHelper& statsHelper;
	const EquipmentInfoManager& equipmentInfoManager;
	const ISkillStatProvider& skillStats;
	const IRosterReader& roster;
	const IWalletReader& wallet;
};

} // namespace critters
