/*
 * Runs tutorial scripts in turn and records their progress in the cache and the backend. A started
 * script stays in ongoingTutorials until MoveTutorialQueue, or CompleteTutorial with moveQueue, is
 * called with its id; the queue waits until that set is empty. Progress goes to the cache first,
 * so the game sees it without waiting for the request, and a refusal does not undo it.
 */
#include "game/tutorials/TutorialService.h"

#include "game/features/FeaturesUnlockService.h"
#include "game/logging/AppLogger.h"
#include "game/requests/BaseResponse.h"
#include "game/rewards/RewarderService.h"
#include "game/rules/RewardSource.h"
#include "game/tutorials/EvolutionGift.h"
#include "game/tutorials/ITutorialClient.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/ITutorialWriter.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

namespace {

// The default argument is evaluated where the function is called, so the log names the calling
// method, such as SetTutorialProgress.
Task<> LogRefusal(Task<BaseResponse<bool>> request, const char* message, const char* caller = __builtin_FUNCTION()) {
	const auto answer = co_await request;
	if (answer.error()) AppLogger::Error(Format(message, answer.code), caller);
}

} // namespace

void TutorialService::Dispose() {
	ClearTutorialQueue();
	BaseService::Dispose();
}

bool TutorialService::TryStartTutorial(const std::string& tutorialId, std::function<void()> execution, bool skipQueue) {
	QueuedTutorial tutorial{tutorialId, std::move(execution)};
	// Example: while A runs and B waits, C with skipQueue starts at once, and B then waits until
	// both A and C are removed.
	if (!skipQueue && !ongoingTutorials.empty()) {
		tutorialQueue.push_back(std::move(tutorial));
		return false;
	}
	Run(tutorial);
	return true;
}

void TutorialService::MoveTutorialQueue(const std::string& tutorialIdToRemove) {
	ongoingTutorials.Remove(tutorialIdToRemove);
	if (!ongoingTutorials.empty() || tutorialQueue.empty()) return;
	// Removed from the queue first, since the script may start or complete other tutorials.
	const QueuedTutorial next = std::move(tutorialQueue.front());
	tutorialQueue.pop_front();
	Run(next);
}

void TutorialService::Run(const QueuedTutorial& tutorial) {
	// Added before the script runs, so that a tutorial started from within it is queued, and a
	// script that completes itself at once finds its id to remove.
	ongoingTutorials.Add(tutorial.id);
	tutorial.execution();
}

void TutorialService::CompleteTutorial(const std::string& tutorialId, bool moveQueue) {
	// The completion event is raised here, before the request is sent and before the queue moves.
	tutorialCache.CompleteTutorial(tutorialId);
	SetTutorialProgress(tutorialId, ITutorialReader::CompletedStep);
	if (moveQueue) MoveTutorialQueue(tutorialId);
}

void TutorialService::ClearTutorialQueue() {
	tutorialQueue.clear();
	ongoingTutorials.Clear();
}

std::int8_t TutorialService::GetTutorialProgress(const std::string& tutorialId) {
	// Reading through the binder adds an unknown tutorial, which is why the result is 0 here and
	// not UnknownStep.
	return tutorialCache.GetTutorialBinder(tutorialId).value();
}

bool TutorialService::IsTutorialCompleted(const std::string& tutorialId) {
	return GetTutorialProgress(tutorialId) == ITutorialReader::CompletedStep;
}

void TutorialService::SetTutorialProgress(const std::string& tutorialId, std::int8_t step) {
	tutorialCache.SetTutorialStep(tutorialId, step);
	LogRefusal(tutorialClient.SetTutorialProgress(tutorialId, step, {}), "Error when setting tutorial progress: {0}")
		.Forget();
}

void TutorialService::SetFarmIntroductionPowerScore(std::int32_t powerScore) {
	tutorialCache.SetFarmTutorialPowerScore(powerScore);
	LogRefusal(tutorialClient.SetFarmIntroductionPowerScore(powerScore, {}),
		"Error when setting farm introduction power score: {0}")
		.Forget();
}

void TutorialService::SkipFtue() {
	// These four flags match the gifts that the offline client's CompleteFtue marks in the save,
	// so a change to one list belongs in the other too.
	tutorialCache.SetFirstCritterCaptured();
	tutorialCache.SetFreeBreedClaimed();
	tutorialCache.SetFreeSkillPurchased();
	tutorialCache.SetFreeDungeonEntryClaimed();
	featuresUnlockService.UnlockAllFeatures();
	tutorialClient.CompleteFtue();
}

void TutorialService::ClaimEvolutionConsumables() {
	// The offline client applies this gift as well, through its own RewardApplier. Both sides
	// build it with CreateEvolutionGift, so the amounts agree.
	rewarderService.ApplyRewardPack(CreateEvolutionGift(economy).get(), RewardSource::Tutorial);
	tutorialCache.SetEvolutionConsumablesClaimed();
	Expect(tutorialClient.ClaimEvolutionConsumables({}));
}

} // namespace critters
