#pragma once

#include "game/equipment/IEquipmentClient.h"
#include "game/save/storages/InventoryStorage.h"

namespace critters {

class BackendBroker;
class DataPersistenceService;
class Economy;
class EquipmentInfoManager;
class Refusal;
class RosterStorage;

// Sells and upgrades equipment on this device, against the save. A refused request leaves the save unchanged.
class OfflineEquipmentClient : public Owned, public IEquipmentClient {
public:
	OfflineEquipmentClient(const Economy& economy, const EquipmentInfoManager& equipmentInfoManager,
		DataPersistenceService& dataService, BackendBroker& backendBroker)
		: economy(economy),
		  equipmentInfoManager(equipmentInfoManager),
		  dataService(dataService),
		  backendBroker(backendBroker) {}

	Task<> Initialize(CancellationToken cancellation) override;

	void Inspect(const std::string& equipmentId) override;
	Task<SaleResponse> Sell(const std::string& equipmentId, CancellationToken cancellation) override;
	Task<SaleResponse> SellMany(const std::vector<std::string>& equipmentIds, CancellationToken cancellation) override;
	// Sells an item of the idle rewards, which has not been collected yet.
	Task<SaleResponse> SellFarmEquipment(const std::string& equipmentId, CancellationToken cancellation);
	Task<EquipmentUpgradeAttemptResponse> UpgradeEquipmentAttempt(const std::string& equipmentUid,
		const std::string& equippedOnCharacterUid, CancellationToken cancellation) override;

private:
	// The word starts the log messages, such as "Equipment not found in inventory".
	Task<SaleResponse> SellFrom(InventoryStorage::Equipment& stock, const std::vector<std::string>& ids,
		const std::string& word, const Refusal& refuse);
	std::shared_ptr<CharacterEquipmentInstance> Find(
		const std::string& equipmentUid, const std::string& wearerUid) const;

	const Economy& economy;
	const EquipmentInfoManager& equipmentInfoManager;
	DataPersistenceService& dataService;
	BackendBroker& backendBroker;
	std::shared_ptr<InventoryStorage> inventoryStorage;
	std::shared_ptr<RosterStorage> rosterStorage;
};

} // namespace critters
