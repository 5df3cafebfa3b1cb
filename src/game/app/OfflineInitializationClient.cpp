#include "game/app/OfflineInitializationClient.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterRepository.h"
#include "game/requests/Answer.h"
#include "game/requests/BackendBroker.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/DungeonStorage.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "game/save/storages/PlayerProfilesStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/QuestsStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/SettingsStorage.h"
#include "game/save/storages/StoreStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/random/RandomChoice.h"
#include "velmora/engine/tasks/TaskGroups.h"

namespace critters {

namespace {

// Support may have edited a save in the cloud. The key of an entry takes precedence over the id in the critter.
void RepairEntries(RosterStorage::Critters& critters) {
	const RosterStorage::Critters saved = std::exchange(critters, {});
	for (const auto& [uniqueId, critter] : saved) {
		if (!critter) continue;
		critter->SetUniqueId(uniqueId);
		critters.Set(uniqueId, critter);
	}
}

} // namespace

Task<InitializationResponse> OfflineInitializationClient::InitializeAsync(CancellationToken cancellation) {
	return Answer(Fill(std::move(cancellation)));
}

Task<InitializationResponse> OfflineInitializationClient::Fill(CancellationToken cancellation) {
	try {
		std::vector<AnyTask> initializations;
		for (const auto& client : clients) initializations.push_back(client->Initialize(cancellation));
		co_await WhenAll(std::move(initializations));
		ValidateRoster(*dataPersistenceService.Load<PlayerStorage>(), *dataPersistenceService.Load<RosterStorage>());
		broker.ClaimFreeCurrencies();
		co_return CopySave();
	} catch (const std::exception&) {
		throw Exception("Init client exception", std::current_exception());
	}
}

InitializationResponse OfflineInitializationClient::CopySave() {
	InitializationResponse save;
	const auto copy = [this]<class T>(
						  std::shared_ptr<T>& storage) { storage = dataPersistenceService.Load<T>()->Clone(); };
	copy(save.playerStorage);
	copy(save.inventoryStorage);
	copy(save.rosterStorage);
	copy(save.tutorialStorage);
	copy(save.storeStorage);
	copy(save.questsStorage);
	copy(save.critterDexStorage);
	copy(save.badgeDexStorage);
	copy(save.settingsStorage);
	copy(save.playerProfileStorage);
	copy(save.playerProfilesStorage);
	copy(save.dungeonStorage);
	copy(save.featuresUnlockStorage);
	save.Succeed();
	return save;
}

void OfflineInitializationClient::ValidateRoster(const PlayerStorage& playerStorage, RosterStorage& rosterStorage) {
	RepairEntries(rosterStorage.characters);
	RepairEntries(rosterStorage.unknownCharacters);
	if (playerStorage.chosenStartingCharacter < 0) return;
	BringBackKnownCritters(rosterStorage);
	const RosterStorage::Critters critters = rosterStorage.characters;
	for (const auto& [uniqueId, critter] : critters) {
		characterFactory.ValidateCharacterInstance(critter, rosterStorage.characters, rosterStorage.unknownCharacters);
	}
	RepairParty(rosterStorage);
}

void OfflineInitializationClient::BringBackKnownCritters(RosterStorage& rosterStorage) {
	const RosterStorage::Critters unknown = rosterStorage.unknownCharacters;
	for (const auto& [uniqueId, critter] : unknown) {
		if (!characterRepository.characters.Contains(critter->informationId())) continue;
		rosterStorage.characters.Set(uniqueId, critter);
		rosterStorage.unknownCharacters.Remove(uniqueId);
	}
}

void OfflineInitializationClient::RepairParty(RosterStorage& rosterStorage) {
	RosterStorage::Party party;
	auto next = party.begin();
	for (const auto& id : rosterStorage.partyMembers) {
		if (id && rosterStorage.characters.Contains(*id)) *next++ = id;
	}
	if (!party[0]) {
		const auto& critters = rosterStorage.characters;
		party[0] = critters.empty() ? AddRandomStarter(rosterStorage) : critters.begin()->key;
	}
	rosterStorage.partyMembers = party;
}

std::string OfflineInitializationClient::AddRandomStarter(RosterStorage& rosterStorage) {
	const std::string& species = Choose<std::string>(characterRepository.starterCharacters);
	const auto critter = characterFactory.InstantiateCharacter(species, RewardSource::EmptyPartyBugFix);
	rosterStorage.characters.Set(critter->uniqueId(), critter);
	return critter->uniqueId();
}

} // namespace critters
