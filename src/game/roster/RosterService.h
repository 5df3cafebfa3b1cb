#pragma once

#include "game/analytics/IVariationAnalytics.h"
#include "game/equipment/EquipmentType.h"
#include "game/requests/BaseService.h"
#include "game/wallet/ConsumeSource.h"
#include "game/wallet/ItemType.h"

#include <vector>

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

// A skill that a skill-up has raised.
struct UpgradedSkill {
	std::int32_t previousRank = 0;
	std::shared_ptr<NewSkillHandler> skill;
};

// What screens ask about the roster as a whole: training, the party, sales and limits. The screens check first that a
// request is allowed and affordable; one that is not restarts the game, unless stated otherwise.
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

	// Upgrades use up the critters offered, along with the relics that these wear. The expected level is what the
	// screen has promised the player. Null sacrifices count nothing.
	void UpgradeCharacterLevel(std::uint8_t expectedLevel, std::shared_ptr<NewCharacterHandler> character,
		const std::vector<std::shared_ptr<ICharacterInstance>>& charactersToSacrifice, const Items& consumables);
	// isNewEvolution tells whether the dex has gained an entry.
	void UpgradeCharacterRank(std::shared_ptr<NewCharacterHandler> character,
		const std::vector<UpgradeOffering>& offerings, bool& isNewEvolution);
	// Waits for the backend, which draws the skills. Throws RequestException when it refuses.
	Task<std::vector<UpgradedSkill>> UpgradeCharacterSkills(std::shared_ptr<NewCharacterHandler> character,
		std::vector<UpgradeOffering> offerings, CancellationToken cancellation);
	void NotifyUpgradedCharacter(std::shared_ptr<NewCharacterHandler> character);

	// In the cache only: the save follows with the next RemoveCrittersNewBadge that finds a new critter.
	void MarkCrittersNewBadgeSeen(const std::string& characterUniqueId);
	void RemoveCrittersNewBadge();

	// Empty ids stand for empty slots.
	void SetParty(const Ids& partyMembers);
	std::int64_t GetPartySlotCost() const;
	// False, without a restart, when the gems do not suffice.
	bool TryPurchasePartySlot();

	// The caller gives the pack to the rewarder, which shows the coins. Null when the sale is refused.
	std::shared_ptr<RewardPack> SellCritters(const Ids& crittersToSell);
	void PurchaseRosterIncrease();
	void SetLevelCap(std::uint8_t cap);
	void RemoveLevelCap();

	// Steps of CharacterService's requests, which change the cache only. The first gives null for an empty slot.
	std::shared_ptr<CharacterEquipmentInstance> RemoveCharacterEquipment(
		const std::string& characterUniqueId, EquipmentType slot, bool triggerCharacterUpdate);
	void AddEquipmentToCharacter(const ICharacterInstance& character,
		std::shared_ptr<CharacterEquipmentInstance> equipment, bool triggerCharacterUpdate);

private:
	// One kind of upgrade: how its payments are booked and how the log names it.
	struct Upgrade {
		const char* operation;
		const char* kind;
		ConsumeSource source;
		IVariationAnalytics::Parameters parameters;
	};

	// Each of these restarts the game when it gives false.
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
