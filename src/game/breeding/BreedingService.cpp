/*
 * Runs a breeding in two stages: the client decides the result, then the local caches are brought
 * in line with it. Breed touches no cache until the answer is accepted. It then takes the coins,
 * updates the dex, tutorial and parent records, applies the reward pack, and looks up the
 * offspring to report and return it.
 */
#include "game/breeding/BreedingService.h"

#include "game/analytics/Analytics.h"
#include "game/breeding/IBreedingClient.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/dex/DexService.h"
#include "game/requests/IBrokerWriter.h"
#include "game/requests/RequestException.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/IRosterWriter.h"
#include "game/rules/AppDateTime.h"
#include "game/tutorials/ITutorialWriter.h"

namespace critters {

// The parents are taken by value so that the coroutine keeps them alive while it waits for the
// client.
Task<std::shared_ptr<NewCharacterHandler>> BreedingService::Breed(std::shared_ptr<NewCharacterHandler> character1,
	std::shared_ptr<NewCharacterHandler> character2, CancellationToken cancellation) {
	const BreedingResponse answer = co_await client.Breed(*character1, *character2, cancellation);
	if (!Accept(answer)) co_return nullptr;
	// Worked out before the free breeding is marked as claimed below, or the first one would be
	// charged too.
	const std::int64_t cost = tutorialCache.freeBreeded() ? economy.BreedCost() : 0;
	if (!broker.TryConsume(ItemType::SoftCurrency, cost, ConsumeSource::CharacterBreeding)) {
		RestartGame(RequestException(AnswerCode::Mismatch));
		co_return nullptr;
	}

	const Reward& baby = *answer.outcome->list().at(0);
	const bool isNewDexEntry = dexService.AddCritter(baby.rewardId, CharacterAge::Baby);
	tutorialCache.SetFreeBreedClaimed();
	RecordBreeding(*character1);
	RecordBreeding(*character2);
	rewarderService.ApplyRewardPack(answer.outcome.get(), RewardSource::CharacterBreeding);

	// Looked up only after the reward pack has been applied, which is what brings the baby into
	// the roster.
	const auto offspring = rosterCache.GetCharacterHandler(baby.GetUniqueId());
	analytics.SendBreedingEvent(*character1, *character2, *offspring, isNewDexEntry);
	co_return offspring;
}

void BreedingService::RecordBreeding(const NewCharacterHandler& parent) {
	const auto record = rosterCache.GetMemberInstance(parent.uniqueId());
	record->SetLastBreed(AppDateTime::UtcNow().ticks());
	record->SetBreedCount(record->breedCount() + 1);
}

} // namespace critters
