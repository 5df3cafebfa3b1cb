/*
 * Answers tutorial requests from the local save. Initialize has to finish before the other methods
 * are called, because it fetches the storage object that they work on. Reads only look at that
 * object, while writes change it in memory and then ask the data service to save.
 */
#include "game/tutorials/OfflineTutorialClient.h"

#include "game/requests/Answer.h"
#include "game/requests/Refusal.h"
#include "game/rewards/RewardApplier.h"
#include "game/rules/RewardSource.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/tutorials/EvolutionGift.h"
#include "game/tutorials/ITutorialReader.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <limits>

namespace critters {

Task<> OfflineTutorialClient::Initialize(CancellationToken cancellation) {
	co_await dataService.UntilReady(cancellation);
	storage = dataService.Load<TutorialStorage>();
}

Task<BaseResponse<std::int8_t>> OfflineTutorialClient::GetTutorialProgress(
	const std::string& tutorialId, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<std::int8_t>>([&](auto& answer) {
		if (tutorialId.empty()) return refuse.Named("Tutorial ID is null or empty: ");
		// A missing entry gives -1, which callers can tell from a stored step of 0.
		answer.Succeed(storage->tutorials.ValueOr(tutorialId, ITutorialReader::UnknownStep));
	});
}

Task<BaseResponse<bool>> OfflineTutorialClient::SetTutorialProgress(
	const std::string& tutorialId, std::int8_t step, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<bool>>([&](auto& answer) {
		if (tutorialId.empty()) return refuse.Named("Tutorial ID is null or empty: ");
		// Any step is accepted, even one below the stored step.
		storage->tutorials.Set(tutorialId, step);
		dataService.Save();
		answer.Succeed(true);
	});
}

Task<BaseResponse<bool>> OfflineTutorialClient::SetFarmIntroductionPowerScore(
	std::int32_t powerScore, CancellationToken) {
	return Answer<BaseResponse<bool>>([&](auto& answer) {
		// Leaves without calling Succeed, so a score of 0 or less is neither stored nor saved.
		if (powerScore <= 0) return;
		storage->farmTutorialPowerScore = powerScore;
		dataService.Save();
		answer.Succeed(true);
	});
}

Task<BaseResponse<>> OfflineTutorialClient::ClaimEvolutionConsumables(CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<>>([&](auto& answer) {
		if (storage->evolutionConsumablesClaimed) {
			return refuse.Named("Evolution consumables have already been claimed.");
		}
		// Set before the rewards are applied, so that a save during that step would already record
		// the claim.
		storage->evolutionConsumablesClaimed = true;
		rewardApplier.ApplyRewards(*CreateEvolutionGift(economy), RewardSource::Tutorial);
		dataService.Save();
		answer.Succeed();
	});
}

// Leaves evolutionConsumablesClaimed and the tutorial steps as they are, so that gift can still be
// claimed afterwards.
void OfflineTutorialClient::CompleteFtue() {
	storage->freeSkillPurchased = true;
	storage->freeBreeded = true;
	storage->firstCritterCaptured = true;
	storage->freeDungeonPlayed = true;
	storage->ftueCompleted = true;
	// The highest 32-bit value, 2147483647, which no count of this type can exceed.
	storage->scriptedCrittersShown = std::numeric_limits<std::int32_t>::max();
	dataService.Save();
}

} // namespace critters
