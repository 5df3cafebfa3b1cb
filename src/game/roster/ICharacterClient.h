#pragma once

#include "game/equipment/EquipmentType.h"
#include "game/requests/IClient.h"
#include "game/roster/UpgradeCharacterSkillResponse.h"
#include "game/wallet/ItemType.h"
#include "velmora/engine/tasks/Task.h"

#include <string>
#include <vector>

namespace critters {

// The backend of all requests about the player's critters. Critters and equipment are identified by their unique ids.
class ICharacterClient : public IClient {
public:
	using Ids = std::vector<std::string>;
	using Items = OrderedMap<ItemType, std::int64_t>;
	// The value is the currency that was paid or, for a sale, earned.
	using AmountResponse = BaseResponse<std::int64_t>;

	virtual Task<AmountResponse> UpgradeCharacterRank(const std::string& characterUniqueId,
		const Ids& charactersToSacrifice, const Items& itemsToConsume, CancellationToken cancellation) = 0;
	virtual Task<AmountResponse> UpgradeCharacterLevel(const std::string& characterUniqueId,
		const Ids& charactersToSacrifice, const Items& itemsToConsume, CancellationToken cancellation) = 0;
	// Each sacrifice raises a random unlocked skill by one rank.
	virtual Task<UpgradeCharacterSkillResponse> UpgradeCharacterSkill(
		const std::string& characterUniqueId, const Ids& charactersToSacrifice, CancellationToken cancellation) = 0;
	// The first unlock in a new game is free.
	virtual Task<AmountResponse> UnlockCharacterSkill(
		const std::string& characterUniqueId, std::int32_t skillIndex, CancellationToken cancellation) = 0;

	virtual Task<AmountResponse> UnEquipCharacterEquipment(
		const std::string& characterUniqueId, EquipmentType slot, CancellationToken cancellation) = 0;
	// Equipment that is in the slot is returned to the inventory, for its removal price.
	virtual Task<AmountResponse> EquipCharacterEquipment(
		const std::string& characterUniqueId, const std::string& equipmentUniqueId, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<bool>> DestroyEquipment(
		const std::string& characterUniqueId, EquipmentType slot, CancellationToken cancellation) = 0;

	virtual Task<BaseResponse<>> RemoveCrittersNewBadge(CancellationToken cancellation) = 0;
	virtual Task<AmountResponse> SellCritters(const Ids& crittersToSell, CancellationToken cancellation) = 0;
	// Answers with the new state.
	virtual Task<BaseResponse<bool>> SetCharacterLocked(
		const std::string& characterUniqueId, bool isLocked, CancellationToken cancellation) = 0;

	// An empty slot has an empty id.
	virtual Task<BaseResponse<>> SetParty(const Ids& partyMembers, CancellationToken cancellation) = 0;
	virtual Task<AmountResponse> PurchasePartySlot(CancellationToken cancellation) = 0;
	// Answers with the new number of expansions.
	virtual Task<BaseResponse<std::uint8_t>> PurchaseRosterExpansion(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> SetLevelCap(std::uint8_t levelCap, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<bool>> RemoveLevelCap(CancellationToken cancellation) = 0;
};

} // namespace critters
