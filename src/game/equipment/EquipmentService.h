#pragma once

#include "game/requests/BaseService.h"

#include <vector>

namespace critters {

class CharacterEquipmentInstance;
class Economy;
class EquipmentHandler;
class IBrokerWriter;
class IEquipmentClient;
class IEquipmentsWriter;
class IRosterWriter;
class NewCharacterHandler;

// Handles the requests about equipment in the inventory: inspecting, selling and upgrading. Other services also use it
// to move equipment into and out of the cached inventory, and send their own requests to the backend.
class EquipmentService : public BaseService {
public:
	EquipmentService(ServiceContext& context, const Economy& economy, IEquipmentsWriter& equipmentsCache,
		IRosterWriter& rosterCache, IEquipmentClient& client, IBrokerWriter& broker)
		: BaseService("EquipmentService", context),
		  economy(economy),
		  equipmentsCache(equipmentsCache),
		  rosterCache(rosterCache),
		  client(client),
		  broker(broker) {}

	// The badge depends on the item's own flag, not on isNew.
	void Add(std::shared_ptr<CharacterEquipmentInstance> equipmentInstance, bool isNew);
	// Null when the item is not in the inventory.
	std::shared_ptr<CharacterEquipmentInstance> Withdraw(const std::string& equipmentId);
	// Clears the "new" badge, since the player has seen the item.
	void Inspect(std::string equipmentId);

	// The caller presents the pack and applies it to the caches. Throws ArgumentException when an item is not in the
	// inventory.
	std::shared_ptr<RewardPack> Sell(std::string equipmentId);
	std::shared_ptr<RewardPack> SellMany(std::vector<std::string> equipmentIds);

	// Pays for one attempt and returns whether it was successful. equippedOn is null for an item in the inventory.
	// With autoTriggerCacheUpdate off, the caller raises the update itself, after its animation.
	Task<bool> TryUpgradingItem(std::shared_ptr<EquipmentHandler> equipmentHandler,
		std::shared_ptr<NewCharacterHandler> equippedOn, CancellationToken cancellation, bool autoTriggerCacheUpdate);

private:
	std::shared_ptr<RewardPack> ProceedsOf(const std::vector<std::string>& equipmentIds) const;

	const Economy& economy;
	IEquipmentsWriter& equipmentsCache;
	IRosterWriter& rosterCache;
	IEquipmentClient& client;
	IBrokerWriter& broker;
};

} // namespace critters
