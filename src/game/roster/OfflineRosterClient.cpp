/*
 * Answers critter requests from the local save, taking the place of a remote backend. Initialize
 * loads the storages that the requests share, so it must finish before the first request. A
 * request typically checks its input, takes payment through the backend broker, changes the
 * storages, saves, and only then reports success. A refusal returns before that last step, and the
 * checks come first so that it leaves the storages unchanged. Equipment moves between a critter's
 * slots and the inventory, and a piece is meant to be in one of the two.
 */
#include "game/roster/OfflineRosterClient.h"

#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "game/requests/Answer.h"
#include "game/requests/BackendBroker.h"
#include "game/requests/Refusal.h"
#include "game/roster/PartyHelper.h"
#include "game/rules/Defines.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"

#include <algorithm>

namespace critters {

// The upgrades are in OfflineRosterClientUpgrades.cpp.

using AmountResponse = ICharacterClient::AmountResponse;

Task<> OfflineRosterClient::Initialize(CancellationToken cancellation) {
	co_await dataService.UntilReady(cancellation);
	rosterStorage = dataService.Load<RosterStorage>();
	critterDexStorage = dataService.Load<CritterDexStorage>();
	inventoryStorage = dataService.Load<InventoryStorage>();
	tutorialStorage = dataService.Load<TutorialStorage>();
	// Runs after loading and before any request, so that the equipment code finds an entry for
	// each slot.
	ValidateData();
}

// Adds the equipment slots that older saves lack.
void OfflineRosterClient::ValidateData() {
	for (const auto& [uniqueId, critter] : rosterStorage->characters) {
		if (!critter) continue;
		for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
			// TryAdd leaves an existing entry alone, so worn equipment is not overwritten by the
			// empty slot.
			if (slot != EquipmentType::Undefined) critter->items().TryAdd(slot, nullptr);
		}
	}
}

OfflineRosterClient::Critter OfflineRosterClient::Find(const std::string& uniqueId) const {
	return rosterStorage->characters.ValueOr(uniqueId, nullptr);
}

// SellCritters and SetParty finish here instead of saving directly, because both can change who is
// in the party. The party is organized before the save, so that the stored order is the organized
// one.
void OfflineRosterClient::CompactPartyAndSave() {
	PartyHelper::OrganizeParty(rosterStorage->partyMembers);
	dataService.Save();
}

Task<AmountResponse> OfflineRosterClient::EquipCharacterEquipment(
	const std::string& characterUniqueId, const std::string& equipmentUniqueId, CancellationToken) {
	const Refusal refuse;
	return Answer<AmountResponse>([&](auto& answer) {
		if (IsBlank(characterUniqueId) || IsBlank(equipmentUniqueId)) {
			return refuse.Named(Format("Character ID or equipment ID is null or empty: character={0}, equipment={1}",
				characterUniqueId, equipmentUniqueId));
		}
		const Critter critter = Find(characterUniqueId);
		if (!critter) return refuse.Named("Character not found: " + characterUniqueId);
		const auto relic = inventoryStorage->equipments.ValueOr(equipmentUniqueId, nullptr);
		if (!relic) return refuse.Named("Equipment not found: " + equipmentUniqueId);

		const EquipmentType slot = relic->equipmentType();
		// Stays 0 when the slot is free, and the answer then reports that nothing was paid.
		std::int64_t price = 0;
		if (const auto worn = critter->items().ValueOr(slot, nullptr)) {
			// Paying comes before moving, so a player with too few coins keeps the worn piece on
			// the critter and the new one in the inventory.
			if (!TryConsumeRemovalCost(*worn, ConsumeSource::EquipmentEquip, price)) {
				return refuse.Named("Not enough soft currency to remove existing equipment: " + worn->uniqueId());
			}
			// The worn piece has to reach the inventory before the slot is overwritten below, or
			// the save would lose it.
			MoveToInventory(*critter, slot);
		}
		critter->items().Set(slot, relic);
		inventoryStorage->equipments.Remove(equipmentUniqueId);
		dataService.Save();
		answer.Succeed(price);
	});
}

Task<AmountResponse> OfflineRosterClient::UnEquipCharacterEquipment(
	const std::string& characterUniqueId, EquipmentType slot, CancellationToken) {
	const Refusal refuse;
	return Answer<AmountResponse>([&](auto& answer) {
		const Critter wearer = FindWearer(characterUniqueId, slot, refuse);
		// FindWearer has already named the reason for the refusal, so there is nothing to add.
		if (!wearer) return;
		// Relies on FindWearer, which returns a critter only if this slot holds a piece.
		const CharacterEquipmentInstance& worn = *wearer->items().At(slot);
		std::int64_t price = 0;
		if (!TryConsumeRemovalCost(worn, ConsumeSource::EquipmentRemove, price)) {
			return refuse.Named("Not enough soft currency to remove equipment: " + worn.uniqueId());
		}
		MoveToInventory(*wearer, slot);
		dataService.Save();
		answer.Succeed(price);
	});
}

Task<BaseResponse<bool>> OfflineRosterClient::DestroyEquipment(
	const std::string& characterUniqueId, EquipmentType slot, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<bool>>([&](auto& answer) {
		const Critter wearer = FindWearer(characterUniqueId, slot, refuse);
		if (!wearer) return;
		// Clearing the slot without MoveToInventory is what destroys the piece: afterwards neither
		// the critter nor the inventory refers to it.
		wearer->items().Set(slot, nullptr);
		dataService.Save();
		answer.Succeed(true);
	});
}

// Returns the critter only if it wears something in the slot. In the other cases it names the
// reason through refuse and returns null, so callers can simply return.
OfflineRosterClient::Critter OfflineRosterClient::FindWearer(
	const std::string& uniqueId, EquipmentType slot, const Refusal& refuse) const {
	if (IsBlank(uniqueId) || slot == EquipmentType::Undefined) {
		refuse.Named(
			Format("Character ID is null/empty or slot is undefined: character={0}, slot={1}", uniqueId, slot));
		return nullptr;
	}
	const Critter critter = Find(uniqueId);
	if (critter && critter->items().ValueOr(slot, nullptr)) return critter;
	// Two failures arrive here: the critter exists but its slot is empty, or there is no such
	// critter.
	refuse.Named(critter ? Format("No equipment found in slot: character={0}, slot={1}", uniqueId, slot)
						 : "Character not found: " + uniqueId);
	return nullptr;
}

// Writes consumedCurrency only on success; after a failure the caller's value is unchanged. The
// price depends on the rank of the piece being removed, not on the one replacing it.
bool OfflineRosterClient::TryConsumeRemovalCost(
	const CharacterEquipmentInstance& equipment, ConsumeSource source, std::int64_t& consumedCurrency) {
	const std::int64_t price = economy.EquipmentRemovePrice(equipment.rank());
	std::int64_t held = 0;
	if (!backendBroker.TryConsume(ItemType::SoftCurrency, price, source, held)) {
		Refusal().Named(Format("Not enough soft currency to remove equipment: {0}, required {1}, remaining {2}",
			equipment.uniqueId(), price, held));
		return false;
	}
	consumedCurrency = price;
	return true;
}

void OfflineRosterClient::MoveToInventory(CharacterInstance& wearer, EquipmentType slot) {
	const auto relic = wearer.items().At(slot);
	// The slot is cleared only after the inventory has accepted the piece. If the id is already
	// there, the exception leaves the critter still wearing it.
	if (!inventoryStorage->equipments.TryAdd(relic->uniqueId(), relic)) {
		throw ArgumentException("The inventory already holds the equipment " + relic->uniqueId());
	}
	wearer.items().Set(slot, nullptr);
}

Task<BaseResponse<>> OfflineRosterClient::RemoveCrittersNewBadge(CancellationToken) {
	return Answer<BaseResponse<>>([&](auto& answer) {
		for (const auto& [uniqueId, critter] : rosterStorage->characters) critter->SetNew(false);
		dataService.Save();
		answer.Succeed();
	});
}

Task<AmountResponse> OfflineRosterClient::SellCritters(const Ids& crittersToSell, CancellationToken) {
	const Refusal refuse;
	return Answer<AmountResponse>([&](auto& answer) {
		if (crittersToSell.empty()) return refuse.Named("Critters list is null or empty: count=0");
		std::int64_t total = 0;
		// Goes through the whole list before anything is removed, so one unknown or locked critter
		// refuses the entire sale. The prices are added up here because they depend on levels,
		// which must be read while the critters are still in the roster. Two critters worth 30 and
		// 50 give a total of 80.
		for (const std::string& id : crittersToSell) {
			const Critter critter = Find(id);
			if (!critter) return refuse.Named("Character not found in roster: " + id);
			if (critter->isLocked()) return refuse.Named("Character is locked and cannot be sold: " + id);
			total += economy.CritterSellPrice(critter->level());
		}
		std::vector<std::shared_ptr<ICharacterInstance>> sold;
		// Coins are credited only after the removal has succeeded, so a failed removal earns
		// nothing.
		if (!backendBroker.TryRemoveManyCharacters(crittersToSell, ConsumeSource::CharacterSell, sold)) return;
		inventoryStorage->AddCurrency(ItemType::SoftCurrency, total);
		CompactPartyAndSave();
		answer.Succeed(total);
	});
}

Task<BaseResponse<bool>> OfflineRosterClient::SetCharacterLocked(
	const std::string& characterUniqueId, bool isLocked, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<bool>>([&](auto& answer) {
		if (IsBlank(characterUniqueId)) return refuse.Named("Character UID is null or empty: " + characterUniqueId);
		const Critter critter = Find(characterUniqueId);
		if (!critter) return refuse.Named("Character not found: " + characterUniqueId);
		critter->SetLocked(isLocked);
		dataService.Save();
		answer.Succeed(isLocked);
	});
}

Task<BaseResponse<>> OfflineRosterClient::SetParty(const Ids& partyMembers, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<>>([&](auto& answer) {
		// Built separately and stored only once all ids have passed, so a refused request keeps
		// the old party. With fewer ids than slots, the remaining entries keep their default
		// value.
		RosterStorage::Party party;
		// The copy below does not check the size of its target, so a longer list would write past
		// the end of the array.
		if (partyMembers.size() > party.size()) {
			return refuse.Named(Format("Party members array is null or exceeds max slots: length={0}, max={1}",
				partyMembers.size(), party.size()));
		}
		for (const std::string& id : partyMembers) {
			// An empty id stands for an empty slot and is therefore accepted without a lookup.
			if (!id.empty() && !Find(id)) return refuse.Named("Party member not found in roster: " + id);
		}
		std::ranges::copy(partyMembers, party.begin());
		rosterStorage->partyMembers = party;
		CompactPartyAndSave();
		answer.Succeed();
	});
}

Task<AmountResponse> OfflineRosterClient::PurchasePartySlot(CancellationToken) {
	const Refusal refuse;
	return Answer<AmountResponse>([&](auto& answer) {
		// A reference into the storage, so the decrement below changes the saved count itself.
		std::uint8_t& lockedSlots = rosterStorage->lockedPartySlots;
		// Besides refusing the purchase, this keeps the unsigned count from wrapping from 0 to
		// 255.
		if (lockedSlots == 0) return refuse.Named(Format("No locked party slots available: {0}", lockedSlots));
		// The price is looked up by the number of slots already open: with 5 slots and 2 locked,
		// the argument is 3.
		const std::int64_t price = economy.PartySlotUnlockCost(Defines::MaxPartySlots - lockedSlots);
		std::int64_t held = 0;
		if (!backendBroker.TryConsume(ItemType::HardCurrency, price, ConsumeSource::UnlockPartySlot, held)) {
			return refuse.Named(Format("Not enough hard currency: cost {0}, available {1}", price, held));
		}
		--lockedSlots;
		dataService.Save();
		answer.Succeed(price);
	});
}

Task<BaseResponse<std::uint8_t>> OfflineRosterClient::PurchaseRosterExpansion(CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<std::uint8_t>>([&](auto& answer) {
		// Also a reference into the storage. The price depends on the count before the purchase:
		// with 2 expansions, the cost for 2 is charged and the answer is 3.
		std::uint8_t& expansions = rosterStorage->rosterExpansions;
		if (expansions >= economy.MaxRosterExpansions()) {
			return refuse.Named(
				Format("Max roster expansions reached: {0} >= {1}", expansions, economy.MaxRosterExpansions()));
		}
		const std::int64_t price = economy.RosterExpansionCost(expansions);
		std::int64_t held = 0;
		if (!backendBroker.TryConsume(ItemType::SoftCurrency, price, ConsumeSource::RosterExpansion, held)) {
			return refuse.Named(
				Format("Not enough soft currency to expand roster, required {0}, available {1}", price, held));
		}
		++expansions;
		dataService.Save();
		answer.Succeed(expansions);
	});
}

Task<BaseResponse<>> OfflineRosterClient::SetLevelCap(std::uint8_t levelCap, CancellationToken) {
	return Answer<BaseResponse<>>([&](auto& answer) {
		// Only the setting is stored; no critter's level or experience is adjusted here.
		rosterStorage->levelCap = levelCap;
		dataService.Save();
		answer.Succeed();
	});
}

Task<BaseResponse<bool>> OfflineRosterClient::RemoveLevelCap(CancellationToken) {
	return Answer<BaseResponse<bool>>([&](auto& answer) {
		// The save marks a missing cap with 255, whereas SimulateXpAdd uses 0 for it. Given 255,
		// that function would apply the cap only at level 255.
		rosterStorage->levelCap = IRoster::NoLevelCap;
		dataService.Save();
		answer.Succeed(true);
	});
}

} // namespace critters
