/*
 * Carries a tutorial from its trigger to its completion. A trigger calls TryStartTutorial, which
 * hands TutorialService a callback; when the turn comes, StartTutorial either passes it on or runs
 * Script through Play. Complete reports and stores the result, while ReleaseQueue and Postpone
 * move the queue without completing anything. The scheduled_ flag keeps a tutorial from entering
 * the queue twice, and disposables holds the bindings made for it.
 */
#include "game/tutorials/scripts/BaseTutorialController.h"

#include "game/analytics/Analytics.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/data/IRemoteConfig.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IUIStateWriter.h"
#include "game/logging/AppLogger.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/TutorialService.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "velmora/base/Exception.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

// The resolver has to be declared before the references, since Inject() reads it, and the director
// after popupFactory and gameplayCache, which it receives.
BaseTutorialController::BaseTutorialController(const CampaignScreenParts& screen, Scope& resolver)
	: resolver(resolver),
	  screen(screen),
	  analytics(Inject()),
	  remoteConfig(Inject()),
	  playerCache(Inject()),
	  tutorialCache(Inject()),
	  rosterCache(Inject()),
	  gameplayCache(Inject()),
	  uiState(Inject()),
	  tutorialService(Inject()),
	  featuresUnlockService(Inject()),
	  popupFactory(Inject()),
	  director(Make<TutorialDirector>(screen, popupFactory, gameplayCache)) {
	disposables.AddPart(tutorialComplete);
}

bool BaseTutorialController::IsMarkedComplete() const { return tutorialCache.IsTutorialDone(tutorialKey()); }

bool BaseTutorialController::TryStartTutorial(std::int8_t step, bool skipQueue) {
	// Reads and sets the flag in one step, so a trigger that fires twice is queued once. Only
	// Postpone clears it.
	if (std::exchange(scheduled_, true)) return false;
	tutorialService.TryStartTutorial(tutorialKey(), WhileAlive(this, [this, step] { StartTutorial(step); }), skipQueue);
	return true;
}

void BaseTutorialController::StartTutorial(std::int8_t step) {
	// The player may have completed it while it was waiting in the queue.
	if (IsMarkedComplete() || disposeToken().isCancelled()) return ReleaseQueue();
	Execute(step);
}

Task<> BaseTutorialController::Script(std::int8_t) { co_return; }

Task<> BaseTutorialController::Play(std::int8_t step) {
	try {
		co_await Script(step);
		// A script that ends normally only loses its holds. Moving the queue is up to the script,
		// through Complete, ReleaseQueue or Postpone.
		director->ReleaseHolds();
		co_return;
	} catch (const TutorialInterrupted& interruption) {
		AppLogger::Warn("Gave up the tutorial " + tutorialKey() + ": " + interruption.what());
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
	}
	director->ReleaseHolds();
	// If the script has already called Complete(false), this returns early and moves nothing, so
	// ReleaseQueue has to follow.
	GiveUp();
	ReleaseQueue();
}

void BaseTutorialController::Complete(bool moveQueue) {
	if (IsMarkedComplete()) return;
	if (isFtueTutorial()) analytics.SendFunnelEvent(tutorialKey());
	analytics.SendTutorialCompleteEvent(tutorialKey());
	// Released before the next tutorial starts and locks something itself.
	if (moveQueue) director->ReleaseHolds();
	tutorialService.CompleteTutorial(tutorialKey(), moveQueue);
	// The event is itself part of disposables, so it is triggered before they are disposed.
	tutorialComplete.Trigger();
	if (moveQueue) disposables.Dispose();
}

void BaseTutorialController::ReleaseQueue() {
	director->ReleaseHolds();
	tutorialService.MoveTutorialQueue(tutorialKey());
}

void BaseTutorialController::Postpone() {
	// While the flag is set, TryStartTutorial refuses, so it is cleared before the queue moves.
	scheduled_ = false;
	ReleaseQueue();
}

void BaseTutorialController::AfterTutorial(const std::string& key, std::function<void()> action) {
	if (key.empty() || tutorialCache.IsTutorialDone(key)) return action();
	disposables.Add(tutorialCache.GetTutorialCompleteBinder(key).Bind(this, std::move(action)));
}

void BaseTutorialController::WhenBossIsReady(const AreaIndex& stage, std::function<void()> action) {
	// The action can run repeatedly, as the condition may hold at several changes.
	// TryStartTutorial ignores the repeats.
	disposables.Add(playerCache.progressInLatestStageBinder().BindAndInvoke(this, [this, stage, action] {
		if (playerCache.isLatestStageComplete() && playerCache.currentStage() == stage) action();
	}));
}

void BaseTutorialController::WhenStageIsPassed(const AreaIndex& stage, std::function<void()> action) {
	disposables.Add(playerCache.highestAchievedStageBinder().BindAndInvoke(this, [this, stage, action] {
		// HasPassed is strict: reaching the given stage is not enough, a later one must be
		// achieved.
		if (HasPassed(stage)) action();
	}));
}

void BaseTutorialController::UnlockFeature(FeatureType feature) {
	featuresUnlockService.ForceUnlockFeature(feature, tutorialKey(), /*skipFtueQueue=*/true);
}

void BaseTutorialController::Dispose() {
	disposables.Dispose();
	director->Dispose();
}

} // namespace critters
