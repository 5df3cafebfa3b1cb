/*
 * Answers equipment requests from the two storages that Initialize loads, so that call has to
 * finish before a sale or an upgrade. The three sale methods end in SellFrom, which checks the ids
 * before it removes an item or pays. An upgrade looks for the item in the inventory or on its
 * wearer, takes the price and then rolls for success. Changes are made to the loaded objects, and
 * dataService.Save() follows them.
 */
#include "game/equipment/OfflineEquipmentClient.h"

#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentHelper.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/events/QuestEvents.h"
#include "game/requests/Answer.h"
#include "game/requests/BackendBroker.h"
#include "game/requests/Refusal.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/rules/Defines.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/RosterStorage.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Text.h"

namespace critters {

using SaleResponse = IEquipmentClient::SaleResponse;

Task<> OfflineEquipmentClient::Initialize(CancellationToken cancellation) {
	// Loading waits for the data service; until then both storage pointers are null.
	co_await dataService.UntilReady(cancellation);
	inventoryStorage = dataService.Load<InventoryStorage>();
	rosterStorage = dataService.Load<RosterStorage>();
}

void OfflineEquipmentClient::Inspect(const std::string& equipmentId) {
	// A call before Initialize and an unknown id both end in null here, and then nothing is saved.
	const auto relic = inventoryStorage ? inventoryStorage->equipments.ValueOr(equipmentId, nullptr) : nullptr;
	if (!relic) return;
	relic->SetNew(false);
	dataService.Save();
}

Task<SaleResponse> OfflineEquipmentClient::Sell(const std::string& equipmentId, CancellationToken) {
	return SellFrom(inventoryStorage->equipments, {equipmentId}, "Equipment", Refusal());
}

Task<SaleResponse> OfflineEquipmentClient::SellMany(const std::vector<std::string>& equipmentIds, CancellationToken) {
	return SellFrom(inventoryStorage->equipments, equipmentIds, "Equipment", Refusal());
}

Task<SaleResponse> OfflineEquipmentClient::SellFarmEquipment(const std::string& equipmentId, CancellationToken) {
	return SellFrom(inventoryStorage->farmEquipments, {equipmentId}, "Farm equipment", Refusal());
}

Task<SaleResponse> OfflineEquipmentClient::SellFrom(InventoryStorage::Equipment& stock,
	const std::vector<std::string>& ids, const std::string& word, const Refusal& refuse) {
	return Answer<SaleResponse>([&](auto& answer) {
		OrderedSet<std::string> sold;
		std::int64_t total = 0;
		for (const std::string& id : ids) {
			if (IsBlank(id)) return refuse(word + " ID is null or empty: " + id);
			const auto relic = stock.ValueOr(id, nullptr);
			// An id listed twice is refused as well, because Add returns false the second time.
			// Otherwise one item would be paid for twice.
			if (!relic || !sold.Add(id)) return refuse(word + " not found in inventory: " + id);
			total += economy.EquipmentSellPrice(relic->rank());
		}
		// Removal starts only after each id has passed, so a valid id followed by an unknown one
		// sells nothing. An empty list passes and pays 0.
		for (const std::string& id : sold) stock.Remove(id);
		backendBroker.Add(ItemType::SoftCurrency, total, RewardSource::EquipmentSell);
		dataService.Save();
		answer.Succeed(RewardPackBuilder().WithSoftCurrency(total).BuildPack());
	});
}

Task<EquipmentUpgradeAttemptResponse> OfflineEquipmentClient::UpgradeEquipmentAttempt(
	const std::string& equipmentUid, const std::string& equippedOnCharacterUid, CancellationToken) {
	return Answer<EquipmentUpgradeAttemptResponse>([&](auto& answer) {
		const auto relic = Find(equipmentUid, equippedOnCharacterUid);
		if (!relic || relic->level() >= Defines::MaxEquipmentLevel) return;
		const std::int64_t price = economy.EquipmentUpgradePrice(relic->rank());
		// Filled in before the payment, so the answer carries the price even when the player
		// cannot pay it.
		answer.upgradeCost = price;
		if (!backendBroker.TryConsume(ItemType::SoftCurrency, price, ConsumeSource::EquipmentUpgradeLevel)) return;
		QuestEvents::TriggerEquipmentUpgradeAttempt();

		// The price is already taken, whatever the roll. With a chance of 30, a roll of 29
		// succeeds and a roll of 30 fails.
		answer.success = Random::Range(0, 100) < equipmentInfoManager.GetUpgradeSuccessChance(*relic);
		if (answer.success) {
			Upgrade(*relic);
			answer.equipmentInstance = relic;
		}
		// Saves after a failed roll too, since the currency is spent.
		dataService.Save();
		answer.Succeed();
	});
}

std::shared_ptr<CharacterEquipmentInstance> OfflineEquipmentClient::Find(
	const std::string& equipmentUid, const std::string& wearerUid) const {
	if (IsBlank(equipmentUid)) return nullptr;
	if (IsBlank(wearerUid)) return inventoryStorage->equipments.ValueOr(equipmentUid, nullptr);
	const auto wearer = rosterStorage->characters.ValueOr(wearerUid, nullptr);
	if (!wearer) return nullptr;
	// Worn items are kept by slot, not by unique id, so the slots are searched one by one; a slot
	// may hold null.
	for (const auto& [slot, relic] : wearer->items()) {
		if (relic && relic->uniqueId() == equipmentUid) return relic;
	}
	return nullptr;
}

} // namespace critters
