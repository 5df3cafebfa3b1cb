#pragma once

#include "game/app/IInitializationClient.h"
#include "game/requests/IClient.h"

#include <vector>

namespace critters {

class BackendBroker;
class CharacterFactory;
class CharacterRepository;
class DataPersistenceService;
class PlayerStorage;
class RosterStorage;

// Waits until all backend clients are ready, repairs the saved roster to match the game's data, and returns copies of
// the save.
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

	// Only for players who have chosen a starter critter.
	void ValidateRoster(const PlayerStorage& playerStorage, RosterStorage& rosterStorage);
	void BringBackKnownCritters(RosterStorage& rosterStorage);
	// Makes sure that the player has at least one critter, and a party.
	void RepairParty(RosterStorage& rosterStorage);
	std::string AddRandomStarter(RosterStorage& rosterStorage);

	DataPersistenceService& dataPersistenceService;
	CharacterFactory& characterFactory;
	const std::vector<std::shared_ptr<IClient>> clients;
	BackendBroker& broker;
	const CharacterRepository& characterRepository;
};

} // namespace critters
