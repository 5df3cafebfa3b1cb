#pragma once

#include "game/requests/BaseService.h"

#include <functional>

namespace critters {

class Economy;
class EquipmentService;
class IBrokerWriter;
class ICharacterClient;
class ICharacterEquipmentInstance;
class ICharacterInstance;
class IRosterWriter;
class ITutorialWriter;
class RosterService;

// Handles the requests about a single critter: its equipment, its skills and its lock. RosterService trains critters.
class CharacterService : public BaseService {
public:
	CharacterService(ServiceContext& context, const Economy& economy, RosterService& rosterService,
		EquipmentService& equipmentService, IBrokerWriter& broker, IRosterWriter& roster, ITutorialWriter& tutorial,
		ICharacterClient& client)
		: BaseService("CharacterService", context),
		  economy(economy),
		  rosterService(rosterService),
		  equipmentService(equipmentService),
		  broker(broker),
		  roster(roster),
		  tutorial(tutorial),
		  client(client) {}

	// Removing equipment costs coins, also when it is replaced by another piece. If the player holds too few, both
	// return false and nothing changes.
	bool EquipCharacterEquipment(const ICharacterInstance& character, const ICharacterEquipmentInstance& equipment);
	// Always sets the cost. With triggerCharacterUpdate off, only the caches change, which is a step of equipping.
	bool UnEquipCharacterEquipment(std::string characterUniqueId, const ICharacterEquipmentInstance& equipment,
		bool triggerCharacterUpdate, std::int64_t& cost);
	void DestroyCharacterEquipment(std::string characterUniqueId, const ICharacterEquipmentInstance& equipment);

	// Pays for the skill and saves at once. The critter displays the skill only when the caller runs the returned
	// function, so that an animation can reveal it. The function is empty when the player holds too few coins.
	std::function<void()> UnlockSkill(std::string characterUniqueId, std::int32_t skillIndex);
	// A locked critter cannot be sold or sacrificed.
	void SetCharacterLocked(std::string characterUniqueId, bool isLocked);

private:
	void RevealSkill(const std::string& characterUniqueId, std::size_t slot);

	const Economy& economy;
	RosterService& rosterService;
	EquipmentService& equipmentService;
	IBrokerWriter& broker;
	IRosterWriter& roster;
	ITutorialWriter& tutorial;
	ICharacterClient& client;
};

} // namespace critters
