#pragma once

#include "game/requests/BaseService.h"

#include <functional>

class Economy;
class EquipmentService;
class IBrokerWriter;
class ICharacterClient;
class ICharacterEquipmentInstance;
class ICharacterInstance;
class IRosterWriter;
class ITutorialWriter;
class RosterService;

// What the detail screens of one critter ask: its relics, its skills and its lock. Training is RosterService's.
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

	// Taking a relic off costs coins, also when it only makes room for another. Without them, these two give false
	// and nothing changes.
	bool EquipCharacterEquipment(const ICharacterInstance& character, const ICharacterEquipmentInstance& equipment);
	// The cost is set in any case. Without triggerCharacterUpdate only the caches change: that is a step of equipping.
	bool UnEquipCharacterEquipment(std::string characterUniqueId, const ICharacterEquipmentInstance& equipment,
		bool triggerCharacterUpdate, std::int64_t& cost);
	void DestroyCharacterEquipment(std::string characterUniqueId, const ICharacterEquipmentInstance& equipment);

	// Pays and saves at once. The critter shows its new skill when the caller runs the action, so that an animation can
	// reveal it. No action comes back when the coins do not suffice.
	std::function<void()> UnlockSkill(std::string characterUniqueId, std::int32_t skillIndex);
	// Against sale and sacrifice.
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
