/*
 * Answers breeding requests from the stored roster, tutorial and dex data. Initialize must finish
 * before Breed, because the storage pointers are null until then. Breed checks genders and
 * cooldown, picks a species, takes payment, updates the parents, then creates and adds the baby.
 * The first failing step refuses the request and ends it, so the save and the successful answer
 * are reached only when all steps have passed.
 */
#include "game/breeding/OfflineBreedingClient.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/events/QuestEvents.h"
#include "game/requests/Answer.h"
#include "game/requests/BackendBroker.h"
#include "game/requests/Refusal.h"
#include "game/rewards/RewardsFactory.h"
#include "game/rules/AppDateTime.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/random/RandomChoice.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

namespace {

using Species = std::shared_ptr<const CharacterInformation>;

// Takes the highest rarity value. On a tie max_element returns the first, so the order of the
// outcomes decides between equally rare species. An empty list must be caught first, because there
// would be no element to dereference.
Species FirstOfRarest(const std::vector<BreedingOutcome>& outcomes) {
	if (outcomes.empty()) throw InvalidOperationException("The first breeding has no possible outcome");
	return std::ranges::max_element(outcomes, {}, [](const auto& outcome) { return outcome.species->rarity; })->species;
}

// Weighted random choice. Null when no outcome has any weight.
Species DrawByWeight(const std::vector<BreedingOutcome>& outcomes) {
	// Outcomes of weight 0 are added as well, but have no share in the draw. With weights 60, 30
	// and 10, the first species comes up in 60 of 100 draws on average.
	WeightedList<Species> list;
	for (const BreedingOutcome& outcome : outcomes) list.Add(outcome.species, outcome.weight);
	return list.Draw();
}

} // namespace

Task<> OfflineBreedingClient::Initialize(CancellationToken cancellation) {
	// The storages can be loaded only once the data service is ready.
	co_await dataService.UntilReady(cancellation);
	tutorialStorage = dataService.Load<TutorialStorage>();
	rosterStorage = dataService.Load<RosterStorage>();
	dexStorage = dataService.Load<CritterDexStorage>();

	// If the device's clock was set back, a cooldown would otherwise last until the old date comes round again.
	const std::int64_t now = AppDateTime::UtcNow().ticks();
	for (const auto& [uniqueId, critter] : rosterStorage->characters) {
		if (critter) critter->SetLastBreed(std::min(critter->lastBreed(), now));
	}
}

std::vector<BreedingOutcome> OfflineBreedingClient::GetBreedingOutcomes(
	const NewCharacterHandler& parent1, const NewCharacterHandler& parent2) const {
	// The namespace must be spelled out, because the member function of the same name hides the
	// free function.
	return critters::GetBreedingOutcomes(parent1.information(), parent2.information(), characterRepository, economy);
}

Task<BreedingResponse> OfflineBreedingClient::Breed(
	const NewCharacterHandler& character1, const NewCharacterHandler& character2, CancellationToken) {
	const Refusal refuse;
	return Answer<BreedingResponse>([&](auto& answer) {
		// The checks and changes below work on the stored instances, not on the handlers that the
		// caller passed in.
		const auto first = rosterStorage->characters.At(character1.uniqueId());
		const auto second = rosterStorage->characters.At(character2.uniqueId());
		if (first->gender() == second->gender()) {
			return refuse(Format("Invalid breeding: both characters have same gender: {0} ({1}) and {2} ({3})",
				first->uniqueId(), first->gender(), second->uniqueId(), second->gender()));
		}
		// The genders differ at this point, so when the first parent is not the female, the second
		// is taken as her. Only her cooldown is checked and started; a male can breed again at
		// once.
		CharacterInstance& female = first->gender() == Gender::Female ? *first : *second;
		if (!IsRested(female, refuse)) return;

		const bool isFree = !tutorialStorage->freeBreeded;
		const auto outcomes = GetBreedingOutcomes(character1, character2);
		// The free breeding ignores the weights, so it can give a species whose weight was rounded
		// down to 0. A weighted draw cannot, and yields null if nothing has weight.
		const Species species = isFree ? FirstOfRarest(outcomes) : DrawByWeight(outcomes);
		if (!species) {
			return refuse(
				Format("Breeding resulted in null outcome character, parents: {0} and {1}, ftue breeding: {2}",
					character1.id(), character2.id(), isFree));
		}
		// Payment follows the choice of species, so a pair without a possible outcome is refused
		// before any coins are taken.
		if (!isFree && !TryPay(refuse)) return;

		for (const auto& parent : {first, second}) parent->SetBreedCount(parent->breedCount() + 1);
		female.SetLastBreed(AppDateTime::UtcNow().ticks());
		const auto offspring = isFree
			? characterFactory.InstantiateFTUEBreedingCharacter(species->id)
			: characterFactory.InstantiateCharacter(species->id, RewardSource::CharacterBreeding);
		if (!TryAddOffspring(offspring, refuse)) return;
		// Set only once the baby is in the roster, so a refused first breeding leaves the free one
		// available. It has to precede Save to be stored with the rest.
		tutorialStorage->freeBreeded = true;
		dataService.Save();
		answer.outcome = rewardsFactory.CreateCharacterReward(*offspring);
		answer.Succeed();
	});
}

bool OfflineBreedingClient::IsRested(const CharacterInstance& female, const Refusal& refuse) const {
	const TimeSpan sinceLastBreed(AppDateTime::UtcNow().ticks() - female.lastBreed());
	// With a cooldown of 3600 seconds and a last breeding 600 seconds ago, 3000 seconds are left
	// and the request is refused. At exactly 3600 seconds nothing is left and the female counts as
	// rested.
	const TimeSpan left = TimeSpan::FromSeconds(economy.BreedingCooldown()) - sinceLastBreed;
	if (left <= TimeSpan::Zero) return true;
	refuse(Format("Breeding cooldown not reached: {0} can breed again in {1:F0} seconds", female.uniqueId(),
		left.totalSeconds()));
	return false;
}

bool OfflineBreedingClient::TryPay(const Refusal& refuse) {
	const std::int64_t cost = economy.BreedCost();
	std::int64_t held = 0;
	if (backendBroker.TryConsume(ItemType::SoftCurrency, cost, ConsumeSource::CharacterBreeding, held)) return true;
	refuse(Format("Not enough soft currency for breeding: cost {0}, available {1}", cost, held));
	return false;
}

bool OfflineBreedingClient::TryAddOffspring(
	const std::shared_ptr<CharacterInstance>& offspring, const Refusal& refuse) {
	const std::string& species = offspring->informationId();
	const auto entry = dexStorage->GetEntry(species);
	// The flag tells the broker whether this is the first baby of its species, so it must be read
	// before babyCaptured is set below. The dex entry and the quest event follow only if the
	// roster accepted the baby.
	if (!backendBroker.TryAddCharacter(offspring, !entry->babyCaptured, RewardSource::CharacterBreeding)) {
		refuse(Format("Failed to add bred character to roster: {0} ({1})", offspring->uniqueId(), species));
		return false;
	}
	entry->babyCaptured = true;
	QuestEvents::TriggerCritterBreed(species);
	return true;
}

} // namespace critters
