#pragma once

#include "game/requests/BaseService.h"

#include <vector>

class CharacterEquipmentInstance;
class Economy;
class EquipmentHandler;
class IBrokerWriter;
class IEquipmentClient;
class IEquipmentsWriter;
class IRosterWriter;
class NewCharacterHandler;

// What screens ask about relics: looking at them, selling and upgrading them. Other services move relics into and out
// of the inventory through it; their own requests tell the backend of that.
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

	// Whether the relic shows as new is up to its own flag.
	void Add(std::shared_ptr<CharacterEquipmentInstance> equipmentInstance, bool isNew);
	// Null when the inventory lacks it.
	std::shared_ptr<CharacterEquipmentInstance> Withdraw(const std::string& equipmentId);
	// The player has seen it.
	void Inspect(std::string equipmentId);

	// The caller gives the pack to the rewarder, which shows the coins. A relic that the inventory lacks throws
	// ArgumentException.
	std::shared_ptr<RewardPack> Sell(std::string equipmentId);
	std::shared_ptr<RewardPack> SellMany(std::vector<std::string> equipmentIds);

	// Pays for one attempt and says whether it succeeded. equippedOn is null for a relic in the inventory. Without
	// autoTriggerCacheUpdate the caller announces the change itself, after its animation.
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
