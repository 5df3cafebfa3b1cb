/*
 * Connects the starter selection to the client that records it and to the caches that mirror the
 * result. Displaying the starters needs only the repository and the factory, while a selection
 * passes through the client and then the writers.
 */
#pragma once

#include "game/requests/BaseService.h"

#include <vector>

namespace critters {

class CharacterFactory;
class CharacterRepository;
class Economy;
class IBrokerWriter;
class IDexWriter;
class INewGameClient;
class IPlayerProfileWriter;
class IRosterWriter;
class NewCharacterHandler;

// Lets a new player choose a starter critter.
class NewGameService : public BaseService {
public:
	NewGameService(ServiceContext& context, const Economy& economy, const CharacterRepository& characterRepository,
		CharacterFactory& characterFactory, INewGameClient& client, IRosterWriter& rosterWriter, IDexWriter& dexWriter,
		IBrokerWriter& broker, IPlayerProfileWriter& profileCache)
		: BaseService("NewGameService", context),
		  economy(economy),
		  characterRepository(characterRepository),
		  characterFactory(characterFactory),
		  client(client),
		  rosterWriter(rosterWriter),
		  dexWriter(dexWriter),
		  broker(broker),
		  profileCache(profileCache) {}

	// Creates the available starter critters for display only.
	std::vector<std::shared_ptr<NewCharacterHandler>> CreateStarterCharacters();
	// The index is a position in the list from CreateStarterCharacters, so 1 means the second
	// critter. If the client's answer isn't accepted, the task ends without changing the caches.
	Task<> SelectStarterCritter(std::int32_t selectedStarterCritter, CancellationToken cancellation);

private:
	// The dependencies are held by reference and must outlive the service.
	const Economy& economy;
	const CharacterRepository& characterRepository;
	CharacterFactory& characterFactory;
	INewGameClient& client;
	IRosterWriter& rosterWriter;
	IDexWriter& dexWriter;
	IBrokerWriter& broker;
	IPlayerProfileWriter& profileCache;
};

} // namespace critters
