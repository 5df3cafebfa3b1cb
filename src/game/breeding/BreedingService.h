#pragma once

#include "game/requests/BaseService.h"

namespace critters {

class DexService;
class Economy;
class IBreedingClient;
class IBrokerWriter;
class IRewarderService;
class IRosterWriter;
class ITutorialWriter;
class NewCharacterHandler;

// Breeds two of the player's critters. The backend draws the offspring, so the service waits for the answer before it
// updates the caches. The caller has checked genders, cooldown, space in the roster and coins.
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

	// Returns the offspring, which has been added to the roster. Null when the request failed and the game restarts.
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

} // namespace critters
