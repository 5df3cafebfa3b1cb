#pragma once

#include "game/requests/BaseService.h"

class DexService;
class Economy;
class IBreedingClient;
class IBrokerWriter;
class IRewarderService;
class IRosterWriter;
class ITutorialWriter;
class NewCharacterHandler;

// Breeds two of the player's critters. Only the backend knows what hatches, so this service waits for it and then shows
// the outcome in the caches. The screen checks genders, rest, room in the roster and coins beforehand.
class BreedingService : public BaseService {
public:
	BreedingService(ServiceContext& context, const Economy& economy, IRosterWriter& rosterCache,
		IBreedingClient& client, DexService& dexService, ITutorialWriter& tutorialCache, IBrokerWriter& broker,
		IRewarderService& rewarderService)
		: BaseService("BreedingService", context),
		  economy(economy),
		  rosterCache(rosterCache),
		  client(client),
		  dexService(dexService),
		  tutorialCache(tutorialCache),
		  broker(broker),
		  rewarderService(rewarderService) {}

	// Gives the offspring, which is in the roster by then; null when the request failed and the game restarts.
	Task<std::shared_ptr<NewCharacterHandler>> Breed(std::shared_ptr<NewCharacterHandler> character1,
		std::shared_ptr<NewCharacterHandler> character2, CancellationToken cancellation);

private:
	void RecordBreeding(const NewCharacterHandler& parent);

	const Economy& economy;
	IRosterWriter& rosterCache;
	IBreedingClient& client;
	DexService& dexService;
	ITutorialWriter& tutorialCache;
	IBrokerWriter& broker;
	IRewarderService& rewarderService;
};
