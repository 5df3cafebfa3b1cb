#pragma once

#include "game/analytics/IVariationAnalytics.h"
#include "game/rules/Rarity.h"
#include "game/save/ISaveAnalytics.h"
#include "velmora/engine/injection/Container.h"

namespace velmora {
class IAnalytics;
class INimbel;
class IPlatformIdentification;
} // namespace velmora

namespace critters {

class CharacterRepository;
class EquipmentBalanceManager;
class ICharacterEquipmentInstance;
class IDungeonReader;
class IPartyProvider;
class IRosterReader;
class IWalletReader;
class NewCharacterHandler;
struct AreaIndex;
struct DefaultBattle;
struct DungeonsRepository;

// Creates the game's analytics events and sends them. Errors are logged and never reach the caller. In events, stages,
// ranks and levels start at 1. Matches and dungeons tell the balances of the save, which may lag behind the screen.
class Analytics : public Owned, public IVariationAnalytics, public ISaveAnalytics {
public:
	using Parameters = IVariationAnalytics::Parameters;
	NESTED_ENUM(WaveType, Undefined, Enemy, Capture, Boss);
	NESTED_ENUM(DungeonResult, Undefined, Victory, Defeat, Quit);

	Analytics(IAnalytics& analyticsModule, const EquipmentBalanceManager& equipmentBalanceManager,
		const IPlatformIdentification& platformIdentification, IRosterReader& rosterReader, const IWalletReader& wallet,
		const CharacterRepository& characterRepository, Lazy<IDungeonReader> dungeonCache,
		const DungeonsRepository& dungeonsRepository)
		: analyticsModule(analyticsModule),
		  equipmentBalanceManager(equipmentBalanceManager),
		  platformIdentification(platformIdentification),
		  rosterReader(rosterReader),
		  wallet(wallet),
		  characterRepository(characterRepository),
		  dungeonCache(dungeonCache),
		  dungeonsRepository(dungeonsRepository) {}

	void Setup(std::shared_ptr<RosterStorage> rosterStorage, std::shared_ptr<PlayerStorage> playerStorage,
		std::shared_ptr<InventoryStorage> inventoryStorage) override;

	// With addBreadcrumb, the event is also logged.
	void SendEvent(const std::string& eventId, bool addBreadcrumb, const Parameters& parameters = {});

	void StartedGame();
	void SendPlayerStatusEvent(const OrderedMap<ItemType, std::int64_t>& wallet, const std::string& serverId);
	void SendPlayerRoster(const OrderedMap<std::string, std::shared_ptr<NewCharacterHandler>>& roster);

	void OpenPopup(const std::string& popupName);
	void EnteredLevel(const AreaIndex& areaIndex);
	void SendFunnelEvent(const std::string& tutorialName);
	void SendTutorialCompleteEvent(const std::string& tutorialName);
	// Sent once for each player, at the end of the first-time tutorials.
	void SendFunnelCompletedEvent();
	// Sends the measurements of the performance sampler and clears them.
	void SendNimbelBenchmark(INimbel& nimbel);

	void SendMatchStart(const DefaultBattle& battle);
	void SendMatchEnd(bool victory, const DefaultBattle& battle);
	void EnterDungeonSelection();
	void DungeonSelected(const std::string& dungeonId, ItemType entryFeeType);
	void DungeonStart(IPartyProvider& dungeonPartyProvider);
	void DungeonEnd(IPartyProvider& dungeonPartyProvider, DungeonResult result);

	void SendPositiveCurrencyVariation(
		ItemType currency, std::int64_t amount, RewardSource source, const Parameters* customParams) override;
	void SendNegativeCurrencyVariation(
		ItemType currency, std::int64_t amount, ConsumeSource source, const Parameters* customParams) override;
	void SendPositiveRosterVariation(
		const ICharacterInstance& characterInstance, bool isNewDexEntry, RewardSource source) override;
	void SendNegativeRosterVariation(const ICharacterInstance& characterInstance, ConsumeSource source) override;
	void SendLevelUpEvent(const CharacterInstance& characterInstance, std::int64_t xpFraction, std::uint8_t fromLevel,
		std::uint8_t toLevel, RewardSource source) override;
	void SendRankUpEvent(const NewCharacterHandler& characterHandler);
	void SendBreedingEvent(NewCharacterHandler& character1, NewCharacterHandler& character2,
		NewCharacterHandler& offspring, bool isNewDexEntry);
	// A description of the item, to be sent together with the currency of its sale.
	std::string GetEquipmentAnalyticsDetails(const ICharacterEquipmentInstance& equipmentInstance) const;

private:
	// Throws if the save is not loaded.
	void CheckIsSetUp() const;
	// result is null at the start of a match.
	void SendMatch(const char* eventId, const DefaultBattle& battle, const char* result);
	Parameters MatchData(const DefaultBattle& battle) const;
	// The fees of all levels, numbered from 1.
	std::string EntryFees(const std::string& dungeonId) const;
	Parameters DungeonData() const;
	void AddParty(Parameters& parameters, IPartyProvider& partyProvider) const;
	std::string PlayerStageNumber() const;
	std::string UnlockedPartySlots() const;
	void SendCurrencyVariation(
		ItemType currency, bool isSource, std::int64_t amount, std::string reason, const Parameters* customParams);
	void SendCharacterVariation(
		bool positive, bool isNewDexEntry, const ICharacterInstance& characterInstance, std::string reason);
	Rarity RarityOf(const ICharacterInstance& characterInstance) const;
	static std::string Describe(const NewCharacterHandler& character, bool isNew);

	IAnalytics& analyticsModule;
	const EquipmentBalanceManager& equipmentBalanceManager;
	const IPlatformIdentification& platformIdentification;
	IRosterReader& rosterReader;
	const IWalletReader& wallet;
	const CharacterRepository& characterRepository;
	const Lazy<IDungeonReader> dungeonCache;
	const DungeonsRepository& dungeonsRepository;
	std::shared_ptr<RosterStorage> roster;
	std::shared_ptr<PlayerStorage> player;
	std::shared_ptr<InventoryStorage> inventory;
};

} // namespace critters
