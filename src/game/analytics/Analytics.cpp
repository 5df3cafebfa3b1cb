/*
 * Turns game objects, save data and balances into text parameters and hands them as named events
 * to the analytics module. Most public methods build their parameters inside Guard and end in
 * SendEvent. SendEvent has a Guard of its own, but its arguments are evaluated before it is
 * entered, so errors in building them need the outer one. The private helpers that return
 * parameters throw freely and rely on the Guard of their caller. Setup must have supplied the
 * three storages before events that read the save can be sent; CheckIsSetUp stops these events
 * before a null storage is used.
 */
#include "game/analytics/Analytics.h"

#include "game/analytics/CritterAnalytics.h"
#include "game/analytics/SimpleCharacter.h"
#include "game/battle/DefaultBattle.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/Defines.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/wallet/IWalletReader.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/sampler/SendTrackingSummary.h"

namespace critters {

namespace {

// An error in analytics must not disturb the game.
void Guard(const auto& action) {
	// Guards may be nested: an error inside SendEvent is handled by the inner one, and the outer
	// action carries on. Only exceptions derived from std::exception are caught.
	try {
		action();
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
	}
}

std::string Text(const auto& value) { return Format("{0}", value); }

// A dungeon without recorded progress yields a default DungeonProgress, so callers can read its
// fields without a null test.
DungeonProgress ProgressOf(const IDungeonReader& dungeons, const std::string& dungeonId) {
	const auto progress = dungeons.GetDungeonProgress(dungeonId);
	return progress ? *progress : DungeonProgress();
}

// The boss flag is tested first, so a stage that is marked as both boss and capture counts as
// Boss.
Analytics::WaveType WaveTypeOf(const AreaIndex& stage) {
	if (stage.bossStage) return Analytics::WaveType::Boss;
	return stage.captureStage ? Analytics::WaveType::Capture : Analytics::WaveType::Enemy;
}

} // namespace

// Keeps shared ownership of the storages, so they stay alive as long as this object holds them. A
// later call replaces all three.
void Analytics::Setup(std::shared_ptr<RosterStorage> rosterStorage, std::shared_ptr<PlayerStorage> playerStorage,
	std::shared_ptr<InventoryStorage> inventoryStorage) {
	roster = std::move(rosterStorage);
	player = std::move(playerStorage);
	inventory = std::move(inventoryStorage);
}

// Tests player alone, because Setup fills the three storages together. Pass all of them non-null,
// since roster and inventory are used without a test of their own.
void Analytics::CheckIsSetUp() const {
	if (!player) throw InvalidOperationException("Analytics needs the save, which is not loaded yet");
}

void Analytics::SendEvent(const std::string& eventId, bool addBreadcrumb, const Parameters& parameters) {
	Guard([&] {
		// The event goes out before the breadcrumb text is built, so an error in the logging part
		// cannot hold it back.
		analyticsModule.SendEvent(eventId, parameters, false);
		if (!addBreadcrumb) return;
		std::string text = "Analytics: " + eventId;
		// The first parameter follows a colon and the later ones a bar. Event E with a=1 and b=2
		// is logged as "Analytics: E : [a, 1] | [b, 2]", and without parameters as "Analytics: E".
		const char* separator = " : ";
		for (const auto& [key, value] : parameters) {
			text += separator + Format("[{0}, {1}]", key, value);
			separator = " | ";
		}
		AppLogger::BreadCrumb(text, "SendEvent");
	});
}

void Analytics::StartedGame() { SendEvent("StartedGame", true); }

// The wallet parameter hides the member of the same name, so the amounts are those given by the
// caller and not those of the wallet reader.
void Analytics::SendPlayerStatusEvent(const OrderedMap<ItemType, std::int64_t>& wallet, const std::string& serverId) {
	Guard([&] {
		CheckIsSetUp();
		Parameters parameters{{"accountId", platformIdentification.player()->accountId()},
			{"league", PlayerStageNumber()}, {"serverId", serverId}};
		// Each currency becomes a parameter of its own, with the name of its type as the key.
		for (const auto& [type, amount] : wallet) parameters.Set(NameOf(type), Text(amount));
		SendEvent("PlayerStatus", false, parameters);
	});
}

void Analytics::SendPlayerRoster(const OrderedMap<std::string, std::shared_ptr<NewCharacterHandler>>& critters) {
	Guard([&] {
		std::string characters;
		for (const auto& [uniqueId, character] : critters) {
			// Describe computes the power from the stats the handler holds, so they must be
			// brought up to date first. This changes the handlers of the caller.
			character->RecalculateStats();
			// The comma is put before each description except the first: A and B give "[A,B]", and
			// an empty roster gives "[]".
			characters += (characters.empty() ? "" : ",") + Describe(*character, false);
		}
		SendEvent("PlayerRoster", false, {{"Characters", "[" + characters + "]"}});
	});
}

// The popup name is part of the event id, so every popup has an event of its own: "Shop" gives
// "openPopup_Shop".
void Analytics::OpenPopup(const std::string& popupName) { SendEvent("openPopup_" + popupName, true); }

void Analytics::EnteredLevel(const AreaIndex& areaIndex) {
	SendEvent("EnterStage_" + areaIndex.ToAnalyticsString(), true);
}

void Analytics::SendFunnelEvent(const std::string& tutorialName) {
	SendEvent("TutorialFunnelSteps", true, {{"stepName", tutorialName}});
}

void Analytics::SendTutorialCompleteEvent(const std::string& tutorialName) {
	SendEvent("TutorialComplete", true, {{"tutorialName", tutorialName}});
}

// Calls the module directly because SendEvent fixes the last argument to false, while this event
// needs true. It therefore leaves no breadcrumb either.
void Analytics::SendFunnelCompletedEvent() {
	Guard([this] { analyticsModule.SendEvent("TutorialFunnelComplete", {}, true); });
}

void Analytics::SendNimbelBenchmark(INimbel& nimbel) {
	Guard([&] { SendTrackingSummary(nimbel, analyticsModule); });
}

void Analytics::SendMatchStart(const DefaultBattle& battle) { SendMatch("MatchStart", battle, nullptr); }

void Analytics::SendMatchEnd(bool victory, const DefaultBattle& battle) {
	SendMatch("MatchEnd", battle, victory ? "Won" : "Lost");
}

// Shared by the start and the end of a match, so both events carry the same match data and party.
// The "result" key is absent at the start.
void Analytics::SendMatch(const char* eventId, const DefaultBattle& battle, const char* result) {
	Guard([&] {
		// Must come before MatchData, which uses player, inventory and roster without testing
		// them.
		CheckIsSetUp();
		Parameters parameters = MatchData(battle);
		if (result) parameters.Set("result", result);
		parameters.Set("serverId", player->serverId.value_or(""));
		// The key is present only if the battle has a critter to capture.
		if (const auto& wild = battle.capturableCharacter) parameters.Set("wildCritter", wild->informationId());
		AddParty(parameters, rosterReader);
		SendEvent(eventId, false, parameters);
	});
}

Analytics::Parameters Analytics::MatchData(const DefaultBattle& battle) const {
	// Replaying a stage below the highest one counts as farming; the highest stage itself does
	// not. The saved trial number and progress belong to the latest area, so a farmed stage tells
	// "1" for both instead.
	const bool farming = battle.stage < player->highestAchievedStage;
	// The progress is converted to float before it is divided, so that 45 becomes 0.45 and is not
	// cut to 0. The wave index starts at 0 and is told from 1.
	return {
		{"matchId", battle.battleId},
		{"levelNumber", battle.stage.ToAnalyticsLevelNumber()},
		{"levelId", battle.stage.ToAnalyticsString()},
		{"totalWins", Text(player->totalWins)},
		{"consecutiveWins", Text(player->consecutiveWins)},
		{"consecutiveLosses", Text(player->consecutiveLosses)},
		{"trialNumber", farming ? "1" : Text(player->trialNumber)},
		{"levelProgress", farming ? "1" : Text(static_cast<float>(player->progressInLatestArea) / 100)},
		{"waveType", NameOf(WaveTypeOf(battle.stage))},
		{"wave", Text(battle.waveIndex + 1)},
		{"achievedLevel", PlayerStageNumber()},
		{"farming", Text(farming)},
		{"softBalance", Text(inventory->GetCurrencyAmount(ItemType::SoftCurrency))},
		{"hardBalance", Text(inventory->GetCurrencyAmount(ItemType::HardCurrency))},
		{"tamingCharmBalance", Text(inventory->GetCurrencyAmount(ItemType::TamingCharm))},
		{"unlockedPartySlots", UnlockedPartySlots()},
	};
}

void Analytics::EnterDungeonSelection() {
	Guard([&] {
		CheckIsSetUp();
		Parameters parameters{{"achievedLevel", PlayerStageNumber()}};
		for (const auto& dungeon : dungeonsRepository.dungeonConfigs) {
			// Reaching the unlock stage is enough: a dungeon with an unlock stage equal to the
			// highest achieved one is reported as unlocked.
			const bool isUnlocked = dungeon->unlockAreaIndex <= player->highestAchievedStage;
			// The dungeon id is itself the key, so the number of parameters grows with the
			// configured dungeons.
			parameters.Set(dungeon->id, isUnlocked ? "unlocked" : "locked");
		}
		SendEvent("EnterDungeonSelection", false, parameters);
	});
}

// The fee type decides which balance is told as the number of keys. The level is stored from 0, so
// a currentLevel of 3 is sent as 4.
void Analytics::DungeonSelected(const std::string& dungeonId, ItemType entryFeeType) {
	Guard([&] {
		CheckIsSetUp();
		SendEvent("DungeonSelected", false,
			{{"dungeonId", dungeonId},
				{"dungeonAchievedLevel", Text(ProgressOf(*dungeonCache, dungeonId).currentLevel + 1)},
				{"dungeonKeysBalance", Text(inventory->GetCurrencyAmount(entryFeeType))},
				{"entryFees", EntryFees(dungeonId)}});
	});
}

std::string Analytics::EntryFees(const std::string& dungeonId) const {
	OrderedMap<std::int32_t, std::int32_t> fees;
	std::int32_t number = 0;
	// Only the first difficulty is read. Entry costs of 5, 5 and 8 become the pairs 1 to 5, 2 to 5
	// and 3 to 8.
	for (const auto& level : dungeonsRepository.dungeonConfigMap.At(dungeonId)->difficulties.at(0).levels) {
		fees.Set(++number, level.entryCost);
	}
	return ToJson(fees);
}

void Analytics::DungeonStart(IPartyProvider& dungeonPartyProvider) {
	Guard([&] {
		// Sets the order of the keys; a key that is set again keeps its position.
		Parameters parameters{{"matchId", ""}, {"entryMode", ""}};
		// DungeonData contains both keys set above, so their empty values are replaced, while
		// matchId and entryMode stay in front of the other keys.
		for (const auto& [key, value] : DungeonData()) parameters.Set(key, value);
		AddParty(parameters, dungeonPartyProvider);
		SendEvent("DungeonStart", true, parameters);
	});
}

// The run is described from dungeonCache, so call this while the cache still holds the selected
// dungeon, its match id and its rewards.
void Analytics::DungeonEnd(IPartyProvider& dungeonPartyProvider, DungeonResult result) {
	Guard([&] {
		Parameters parameters = DungeonData();
		parameters.Set("result", NameOf(result));
		// The "rewards" key is left out for the other results.
		if (result == DungeonResult::Victory) parameters.Set("rewards", ToJson(dungeonCache->waveRewards()));
		AddParty(parameters, dungeonPartyProvider);
		SendEvent("DungeonEnd", true, parameters);
	});
}

Analytics::Parameters Analytics::DungeonData() const {
	// The helpers for the stage number and the party slots use the storages without a test, so
	// this must stay first. The exception is left to the Guard of DungeonStart or DungeonEnd.
	CheckIsSetUp();
	const std::string& dungeonId = dungeonCache->selectedDungeonId();
	const std::int32_t level = dungeonCache->selectedDungeonLevel();
	const DungeonProgress progress = ProgressOf(*dungeonCache, dungeonId);
	// The pointer is null if nothing is recorded for the selected difficulty; the event then tells
	// 1 attempt. The attempts are looked up by the level counted from 0, although the event tells
	// level + 1.
	const auto* attempts = progress.levelAttemptsByDifficulty.Find(dungeonCache->selectedDungeonDifficulty());
	return {
		{"matchId", dungeonCache->matchId().ToText()},
		{"dungeonId", dungeonId},
		{"dungeonLevel", Text(level + 1)},
		{"achievedLevel", PlayerStageNumber()},
		{"entryMode", NameOf(dungeonCache->entryMode())},
		{"dungeonAchievedLevel", Text(progress.currentLevel + 1)},
		{"levelAttempts", Text(attempts ? attempts->ValueOr(level, 0) : 1)},
		{"unlockedPartySlots", UnlockedPartySlots()},
	};
}

void Analytics::AddParty(Parameters& parameters, IPartyProvider& partyProvider) const {
	int slot = 0;
	for (const auto& critter : partyProvider.GetParty()) {
		// Counted before the test for an empty slot, so that the keys keep the real position: a
		// party of A, nothing and B gives critter1 and critter3, with no critter2 keys.
		++slot;
		if (!critter) continue;
		const std::string key = Format("critter{0}", slot);
		parameters.Set(key + "Id", critter->id());
		parameters.Set(key + "Skills", CritterAnalytics::Skills(*critter));
		parameters.Set(key + "Stats", CritterAnalytics::Stats(*critter));
		parameters.Set(key + "Equipment", CritterAnalytics::Gear(*critter, equipmentBalanceManager));
	}
}

// Uses player without a test, so each caller must have passed CheckIsSetUp.
std::string Analytics::PlayerStageNumber() const { return player->highestAchievedStage.ToAnalyticsLevelNumber(); }

std::string Analytics::UnlockedPartySlots() const { return Text(Defines::MaxPartySlots - roster->lockedPartySlots); }

void Analytics::SendPositiveCurrencyVariation(
	ItemType currency, std::int64_t amount, RewardSource source, const Parameters* customParams) {
	SendCurrencyVariation(currency, true, amount, NameOf(source), customParams);
}

void Analytics::SendNegativeCurrencyVariation(
	ItemType currency, std::int64_t amount, ConsumeSource source, const Parameters* customParams) {
	SendCurrencyVariation(currency, false, amount, NameOf(source), customParams);
}

// The direction is told by "type" and the size by "delta", which has no sign: a sink of -50 and
// one of 50 both send "50".
void Analytics::SendCurrencyVariation(
	ItemType currency, bool isSource, std::int64_t amount, std::string reason, const Parameters* customParams) {
	// A change of nothing is no event, and it does not require the save to be loaded.
	if (amount == 0) return;
	Guard([&] {
		CheckIsSetUp();
		// The balance is read from the wallet at this moment, so "balanceAfter" is right only if
		// the change was applied before the call.
		Parameters parameters{{"type", isSource ? "source" : "sink"}, {"currency", NameOf(currency)},
			{"reason", reason}, {"delta", Text(amount < 0 ? -amount : amount)},
			{"balanceAfter", Text(wallet.walletBinders().At(currency)->value())}, {"league", PlayerStageNumber()}};
		if (customParams) {
			// Set last, so a custom parameter with the key of a standard one replaces its value.
			for (const auto& [key, value] : *customParams) parameters.Set(key, value);
		}
		SendEvent("CurrencyVariation", false, parameters);
	});
}

void Analytics::SendPositiveRosterVariation(
	const ICharacterInstance& characterInstance, bool isNewDexEntry, RewardSource source) {
	SendCharacterVariation(true, isNewDexEntry, characterInstance, NameOf(source));
}

// A critter that leaves the roster cannot be a new dex entry, so "IsNew" is false here.
void Analytics::SendNegativeRosterVariation(const ICharacterInstance& characterInstance, ConsumeSource source) {
	SendCharacterVariation(false, false, characterInstance, NameOf(source));
}

void Analytics::SendCharacterVariation(
	bool positive, bool isNewDexEntry, const ICharacterInstance& characterInstance, std::string reason) {
	// Nothing here reads the storages, so this event does not need Setup. The Guard covers the
	// lookup of the rarity in the repository.
	Guard([&] {
		SendEvent("CharacterVariation", false,
			{{"type", positive ? "source" : "sink"}, {"IsNew", Text(isNewDexEntry)},
				{"CharacterId", characterInstance.informationId()}, {"Level", Text(characterInstance.level() + 1)},
				{"Rank", Text(characterInstance.rank() + 1)}, {"Rarity", NameOf(RarityOf(characterInstance))},
				{"Gender", NameOf(characterInstance.gender())}, {"reason", reason}});
	});
}

void Analytics::SendLevelUpEvent(const CharacterInstance& characterInstance, std::int64_t xpFraction,
	std::uint8_t fromLevel, std::uint8_t toLevel, RewardSource source) {
	Guard([&] {
		CheckIsSetUp();
		// The description needs the calculated stats of a handler, so it is looked up by the
		// unique id. If the roster has none, no event is sent and nothing is logged here.
		const auto character = rosterReader.GetCharacterHandler(characterInstance.uniqueId());
		if (!character) return;
		// Critters in the party may be fighting, so their stats must not be recalculated.
		if (!roster->IsCharacterInParty(character->uniqueId())) character->RecalculateStats();
		// Adding 1 turns the eight-bit levels into int, so level 255 is sent as 256 without
		// wrapping around, and as a number rather than a character.
		SendEvent("CharacterLevelUp", false,
			{{"Character", Describe(*character, false)}, {"XpGained", Text(xpFraction)},
				{"FromLevel", Text(fromLevel + 1)}, {"ToLevel", Text(toLevel + 1)},
				{"Rank", Text(character->rank() + 1)}, {"Source", NameOf(source)}});
	});
}

void Analytics::SendRankUpEvent(const NewCharacterHandler& characterHandler) {
	Guard([&] {
		SendEvent("CharacterRankUp", false,
			{{"CharacterId", characterHandler.id()}, {"Level", Text(characterHandler.level() + 1)},
				{"Rank", Text(characterHandler.rank() + 1)}, {"Rarity", NameOf(characterHandler.rarity())},
				{"Gender", NameOf(characterHandler.gender())}});
	});
}

void Analytics::SendBreedingEvent(NewCharacterHandler& character1, NewCharacterHandler& character2,
	NewCharacterHandler& offspring, bool isNewDexEntry) {
	Guard([&] {
		// The parents may be passed in either order. If character1 is female and character2 male,
		// the mother is character1 and the father character2.
		NewCharacterHandler& father = character1.gender() == Gender::Male ? character1 : character2;
		NewCharacterHandler& mother = character1.gender() == Gender::Female ? character1 : character2;
		// All three descriptions contain the power, so the stats are refreshed before the first
		// Describe. This changes the handlers passed in.
		for (NewCharacterHandler* character : {&father, &mother, &offspring}) character->RecalculateStats();
		SendEvent("Breeding", true,
			{{"mother", Describe(mother, false)}, {"father", Describe(father, false)},
				{"offspring", Describe(offspring, isNewDexEntry)}});
	});
}

std::string Analytics::GetEquipmentAnalyticsDetails(const ICharacterEquipmentInstance& equipmentInstance) const {
	// Stays in place if the description fails, so the caller still gets a valid JSON object.
	std::string details = "{}";
	Guard([&] { details = CritterAnalytics::Equipment(equipmentInstance, equipmentBalanceManager); });
	return details;
}

Rarity Analytics::RarityOf(const ICharacterInstance& characterInstance) const {
	return characterRepository.Item(characterInstance.informationId()).rarity;
}

// Does not refresh the stats: the power is as recent as the last RecalculateStats, which is left
// to the caller because it is not allowed for every critter.
std::string Analytics::Describe(const NewCharacterHandler& character, bool isNew) {
	const float power = NewPowerCalculator().WithStats(character.stats()).GetPower();
	return ToJson(SimpleCharacter(*character.instance(), character.rarity(), isNew, power));
}

} // namespace critters
