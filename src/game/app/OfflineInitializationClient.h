#pragma once

#include "game/app/IInitializationClient.h"
#include "game/requests/IClient.h"

#include <vector>

class BackendBroker;
class CharacterFactory;
class CharacterRepository;
class DataPersistenceService;
class PlayerStorage;
class RosterStorage;

// Waits until every backend client is ready, brings the saved roster in line with the game's data and hands out copies
// of the save.
class OfflineInitializationClient : public Owned, public IInitializationClient {
public:
	OfflineInitializationClient(DataPersistenceService& dataPersistenceService, CharacterFactory& characterFactory,
		std::vector<std::shared_ptr<IClient>> clients, BackendBroker& broker,
		const CharacterRepository& characterRepository)
		: dataPersistenceService(dataPersistenceService),
		  characterFactory(characterFactory),
		  clients(std::move(clients)),
		  broker(broker),
		  characterRepository(characterRepository) {}

	Task<InitializationResponse> InitializeAsync(CancellationToken cancellation) override;

private:
	Task<InitializationResponse> Fill(CancellationToken cancellation);
	InitializationResponse CopySave();

	// Only for players who have chosen their first critter.
	void ValidateRoster(const PlayerStorage& playerStorage, RosterStorage& rosterStorage);
	void BringBackKnownCritters(RosterStorage& rosterStorage);
	// A player is never without a party, nor without any critter.
	void RepairParty(RosterStorage& rosterStorage);
	std::string AddRandomStarter(RosterStorage& rosterStorage);

	DataPersistenceService& dataPersistenceService;
	CharacterFactory& characterFactory;
	const std::vector<std::shared_ptr<IClient>> clients;
	BackendBroker& broker;
	const CharacterRepository& characterRepository;
};
