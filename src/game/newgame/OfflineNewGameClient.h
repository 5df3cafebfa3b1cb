/*
 * Plays the part of the backend on the device by answering INewGameClient requests from the local
 * save. Initialize must have completed before a critter is selected, because it loads the storages
 * that the selection writes to.
 */
#pragma once

#include "game/newgame/INewGameClient.h"
#include "game/requests/IClient.h"

namespace critters {

class BackendBroker;
class CharacterFactory;
class CharacterRepository;
class CritterDexStorage;
class DataPersistenceService;
class IRemoteConfig;
class InventoryStorage;
class PlayerStorage;
class RosterStorage;
struct EconomyRepository;

// Initializes the save of a new player.
class OfflineNewGameClient : public Owned, public INewGameClient, public IClient {
public:
	OfflineNewGameClient(DataPersistenceService& dataService, const EconomyRepository& economy,
		CharacterFactory& characterFactory, const CharacterRepository& characterRepository,
		BackendBroker& backendBroker, const IRemoteConfig& remoteConfig)
		: dataService(dataService),
		  economy(economy),
		  characterFactory(characterFactory),
		  characterRepository(characterRepository),
		  backendBroker(backendBroker),
		  remoteConfig(remoteConfig) {}

	Task<> Initialize(CancellationToken cancellation) override;
	// The token isn't used. An index outside the list of starters produces an answer that isn't
	// marked as succeeded.
	Task<GameIntroResponse> SelectStartingCritter(
		std::int32_t startingCritterIndex, CancellationToken cancellation) override;

private:
	// Expects a valid choice to have been checked already, since every call adds coins and charms
	// again.
	void FillWallet();

	DataPersistenceService& dataService;
	const EconomyRepository& economy;
	CharacterFactory& characterFactory;
	const CharacterRepository& characterRepository;
	BackendBroker& backendBroker;
	const IRemoteConfig& remoteConfig;
	// Null until Initialize has loaded them. A selection edits them in place and then has the data
	// service save.
	std::shared_ptr<InventoryStorage> inventoryStorage;
	std::shared_ptr<RosterStorage> rosterStorage;
	std::shared_ptr<PlayerStorage> playerStorage;
	std::shared_ptr<CritterDexStorage> dexStorage;
};

} // namespace critters
