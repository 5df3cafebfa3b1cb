/*
 * Declares the client that answers critter requests locally, on the storages of the save. Each
 * request is a public method that returns a Task. It finds the critter, takes what the request
 * costs through the BackendBroker, changes the critter and saves, and the private steps below
 * share one Refusal with the request that calls them. A step that returns null or false ends its
 * request, so the caller returns at once without a message of its own.
 */
#pragma once

#include "game/roster/ICharacterClient.h"
#include "game/wallet/ConsumeSource.h"

namespace critters {

// These types appear below just behind references and shared_ptr, which accept an incomplete type.
// A source file that uses their members has to include their headers itself.
class BackendBroker;
class CharacterEquipmentInstance;
class CharacterInstance;
class CharacterRepository;
class CritterDexStorage;
class DataPersistenceService;
class Economy;
class ICharacterInstance;
class InventoryStorage;
class Refusal;
class RosterStorage;
class TutorialStorage;

// Runs the requests about critters on this device, against the save: upgrades, equipment, sales, the party and the
// roster's limits. A refused request does not undo its earlier steps. It need not, because the service then restarts
// the game without saving.
class OfflineRosterClient : public Owned, public ICharacterClient {
public:
	// The four references are kept, so their objects must outlive the client. The storages are
	// still null after construction, and the requests use them without a check, so they must be
	// set before the first request.
	OfflineRosterClient(const Economy& economy, DataPersistenceService& dataService,
		const CharacterRepository& characterRepository, BackendBroker& backendBroker)
		: economy(economy),
		  dataService(dataService),
		  characterRepository(characterRepository),
		  backendBroker(backendBroker) {}

	Task<> Initialize(CancellationToken cancellation) override;

	// Critters and consumables together must count one more than the current rank.
	Task<AmountResponse> UpgradeCharacterRank(const std::string& characterUniqueId, const Ids& charactersToSacrifice,
		const Items& itemsToConsume, CancellationToken cancellation) override;
	Task<AmountResponse> UpgradeCharacterLevel(const std::string& characterUniqueId, const Ids& charactersToSacrifice,
		const Items& itemsToConsume, CancellationToken cancellation) override;
	// Each sacrificed critter must be of the target's own species, and raises one randomly chosen
	// skill by one rank.
	Task<UpgradeCharacterSkillResponse> UpgradeCharacterSkill(const std::string& characterUniqueId,
		const Ids& charactersToSacrifice, CancellationToken cancellation) override;
	// skillIndex counts from 0. The cost is 0 until a first skill has been unlocked, and the
	// answer carries the cost that was charged.
	Task<AmountResponse> UnlockCharacterSkill(
		const std::string& characterUniqueId, std::int32_t skillIndex, CancellationToken cancellation) override;

	Task<AmountResponse> UnEquipCharacterEquipment(
		const std::string& characterUniqueId, EquipmentType slot, CancellationToken cancellation) override;
	Task<AmountResponse> EquipCharacterEquipment(const std::string& characterUniqueId,
		const std::string& equipmentUniqueId, CancellationToken cancellation) override;
	Task<BaseResponse<bool>> DestroyEquipment(
		const std::string& characterUniqueId, EquipmentType slot, CancellationToken cancellation) override;

	Task<BaseResponse<>> RemoveCrittersNewBadge(CancellationToken cancellation) override;
	Task<AmountResponse> SellCritters(const Ids& crittersToSell, CancellationToken cancellation) override;
	Task<BaseResponse<bool>> SetCharacterLocked(
		const std::string& characterUniqueId, bool isLocked, CancellationToken cancellation) override;

	Task<BaseResponse<>> SetParty(const Ids& partyMembers, CancellationToken cancellation) override;
	Task<AmountResponse> PurchasePartySlot(CancellationToken cancellation) override;
	Task<BaseResponse<std::uint8_t>> PurchaseRosterExpansion(CancellationToken cancellation) override;
	Task<BaseResponse<>> SetLevelCap(std::uint8_t levelCap, CancellationToken cancellation) override;
	Task<BaseResponse<bool>> RemoveLevelCap(CancellationToken cancellation) override;

private:
	using Critter = std::shared_ptr<CharacterInstance>;

	void ValidateData();
	Critter Find(const std::string& uniqueId) const;
	void CompactPartyAndSave();

	// The steps of the requests. Each returns null or false after logging why the request is refused.
	Critter FindUpgradeTarget(const std::string& uniqueId, const char* whenMissing, const Refusal& refuse) const;
	// Compares the level with two limits, that of the rank and the level cap of the roster.
	bool CanLevelUp(const CharacterInstance& target, const Refusal& refuse) const;
	// Returns the removed critter, because the callers still need its data for the cost, the XP or
	// the species check.
	std::shared_ptr<ICharacterInstance> Sacrifice(
		const CharacterInstance& target, const std::string& uniqueId, ConsumeSource source, const Refusal& refuse);
	// Takes the items, then checks the total, and only then removes the critters.
	bool TakeRankUpOfferings(
		const CharacterInstance& target, const Ids& sacrifices, const Items& items, const Refusal& refuse);
	// The description is the list of offerings so far. It serves just for the refusal text.
	bool TakeRankUpItem(
		std::int32_t rank, ItemType type, std::int64_t amount, const std::string& description, const Refusal& refuse);
	bool TakeRankUpSacrifice(
		std::int32_t rank, const std::string& uniqueId, const std::string& description, const Refusal& refuse);
	Critter FindWearer(const std::string& uniqueId, EquipmentType slot, const Refusal& refuse) const;
	bool TryConsumeRemovalCost(
		const CharacterEquipmentInstance& equipment, ConsumeSource source, std::int64_t& consumedCurrency);
	void MoveToInventory(CharacterInstance& wearer, EquipmentType slot);

	const Economy& economy;
	DataPersistenceService& dataService;
	const CharacterRepository& characterRepository;
	BackendBroker& backendBroker;
	// Shared with the save, so a change made through these pointers is what the next save writes.
	std::shared_ptr<RosterStorage> rosterStorage;
	std::shared_ptr<CritterDexStorage> critterDexStorage;
	std::shared_ptr<InventoryStorage> inventoryStorage;
	std::shared_ptr<TutorialStorage> tutorialStorage;
};

} // namespace critters
