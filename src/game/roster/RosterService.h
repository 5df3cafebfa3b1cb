#pragma once

#include "game/analytics/IVariationAnalytics.h"
#include "game/equipment/EquipmentType.h"
#include "game/requests/BaseService.h"
#include "game/wallet/ConsumeSource.h"
#include "game/wallet/ItemType.h"

#include <vector>

namespace critters {

class CharacterEquipmentInstance;
class DexService;
class Economy;
class IBrokerWriter;
class ICharacterClient;
class ICharacterInstance;
class IRosterWriter;
class NewCharacterHandler;
class NewSkillHandler;
class UpgradeOffering;
struct UpgradeCharacterSkillResponse;

// A skill that has gained ranks in training.
struct UpgradedSkill {
	std::int32_t previousRank = 0;
	std::shared_ptr<NewSkillHandler> skill;
};

// Handles the requests about the roster as a whole: training, the party, sales and limits. The caller first checks that
// a request is allowed and affordable. Unless stated otherwise, an invalid request restarts the game.
class RosterService : public BaseService {
public:
	using Ids = std::vector<std::string>;
	using Items = OrderedMap<ItemType, std::int64_t>;

	RosterService(ServiceContext& context, const Economy& economy, IBrokerWriter& broker, ICharacterClient& client,
		IRosterWriter& roster, DexService& dexService)
		: BaseService("RosterService", context),
		  economy(economy),
		  broker(broker),
		  client(client),
		  roster(roster),
		  dexService(dexService) {}

	// Upgrades consume the sacrificed critters together with their equipment. expectedLevel is the level that the
	// screen has previewed. Null sacrifices are ignored.
	void UpgradeCharacterLevel(std::uint8_t expectedLevel, std::shared_ptr<NewCharacterHandler> character,
		const std::vector<std::shared_ptr<ICharacterInstance>>& charactersToSacrifice, const Items& consumables);
	// Sets isNewEvolution when the dex has gained an entry.
	void UpgradeCharacterRank(std::shared_ptr<NewCharacterHandler> character,
		const std::vector<UpgradeOffering>& offerings, bool& isNewEvolution);
	// Waits for the backend, which draws the skills. Throws RequestException when the request is refused.
	Task<std::vector<UpgradedSkill>> UpgradeCharacterSkills(std::shared_ptr<NewCharacterHandler> character,
		std::vector<UpgradeOffering> offerings, CancellationToken cancellation);
	void NotifyUpgradedCharacter(std::shared_ptr<NewCharacterHandler> character);

	// Changes only the cache. It is saved by the next RemoveCrittersNewBadge that finds a new critter.
	void MarkCrittersNewBadgeSeen(const std::string& characterUniqueId);
	void RemoveCrittersNewBadge();

	// An empty slot has an empty id.
	void SetParty(const Ids& partyMembers);
	std::int64_t GetPartySlotCost() const;
	// Returns false, without a restart, when the player holds too few gems.
	bool TryPurchasePartySlot();

	// The caller presents the pack and applies it to the caches. Null when the sale is refused.
	std::shared_ptr<RewardPack> SellCritters(const Ids& crittersToSell);
	void PurchaseRosterIncrease();
	void SetLevelCap(std::uint8_t cap);
	void RemoveLevelCap();

	// Steps of CharacterService's requests, which change only the cache. The first returns null for an empty slot.
	std::shared_ptr<CharacterEquipmentInstance> RemoveCharacterEquipment(
		const std::string& characterUniqueId, EquipmentType slot, bool triggerCharacterUpdate);
	void AddEquipmentToCharacter(const ICharacterInstance& character,
		std::shared_ptr<CharacterEquipmentInstance> equipment, bool triggerCharacterUpdate);

private:
	// How an upgrade is named in the log and in analytics.
	struct Upgrade {
		const char* operation;
		const char* kind;
		ConsumeSource source;
		IVariationAnalytics::Parameters parameters;
	};

	// Each of these restarts the game before it returns false.
	bool CheckTarget(const NewCharacterHandler& target, const Ids& sacrifices, const Upgrade& upgrade);
	bool TakeCoins(std::int64_t cost, const Upgrade& upgrade);
	bool TakeConsumables(const Items& consumables, const Upgrade& upgrade);
	bool TakeCritters(const Ids& sacrifices, const Upgrade& upgrade);

	Task<> ConfirmRankUp(
		std::shared_ptr<NewCharacterHandler> character, Ids sacrifices, Items items, std::int64_t cost);
	std::vector<UpgradedSkill> ApplySkillGains(
		NewCharacterHandler& character, const UpgradeCharacterSkillResponse& answer);
	void AnnounceChange(const std::string& characterUniqueId);

	const Economy& economy;
	IBrokerWriter& broker;
	ICharacterClient& client;
	IRosterWriter& roster;
	DexService& dexService;
};

} // namespace critters
