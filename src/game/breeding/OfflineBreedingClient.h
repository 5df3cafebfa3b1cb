#pragma once

#include "game/breeding/BreedingOutcomes.h"
#include "game/breeding/IBreedingClient.h"

namespace critters {

class BackendBroker;
class CharacterFactory;
class CharacterInstance;
class CritterDexStorage;
class DataPersistenceService;
class Refusal;
class RewardsFactory;
class RosterStorage;
class TutorialStorage;

// Breeds on this device, against the save. A male and a female that is not on cooldown produce a baby. The first
// breeding is free and gives the rarest possible species. Every later one costs coins and draws the species by weighted
// random choice.
class OfflineBreedingClient : public Owned, public IBreedingClient {
public:
	OfflineBreedingClient(DataPersistenceService& dataService, const Economy& economy,
		const CharacterRepository& characterRepository, CharacterFactory& characterFactory,
		RewardsFactory& rewardsFactory, BackendBroker& backendBroker)
		: dataService(dataService),
		  economy(economy),
		  characterRepository(characterRepository),
		  characterFactory(characterFactory),
		  rewardsFactory(rewardsFactory),
		  backendBroker(backendBroker) {}

	Task<> Initialize(CancellationToken cancellation) override;
	Task<BreedingResponse> Breed(const NewCharacterHandler& character1, const NewCharacterHandler& character2,
		CancellationToken cancellation) override;

	std::vector<BreedingOutcome> GetBreedingOutcomes(
		const NewCharacterHandler& parent1, const NewCharacterHandler& parent2) const;

private:
	// The steps of a breeding. Each returns false after logging why the request is refused.
	bool IsRested(const CharacterInstance& female, const Refusal& refuse) const;
	bool TryPay(const Refusal& refuse);
	bool TryAddOffspring(const std::shared_ptr<CharacterInstance>& offspring, const Refusal& refuse);

	DataPersistenceService& dataService;
	const Economy& economy;
	const CharacterRepository& characterRepository;
	CharacterFactory& characterFactory;
	RewardsFactory& rewardsFactory;
	BackendBroker& backendBroker;
	std::shared_ptr<RosterStorage> rosterStorage;
	std::shared_ptr<TutorialStorage> tutorialStorage;
	std::shared_ptr<CritterDexStorage> dexStorage;
};

} // namespace critters
