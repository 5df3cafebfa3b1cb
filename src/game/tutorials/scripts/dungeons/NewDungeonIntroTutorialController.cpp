#include "game/tutorials/scripts/dungeons/NewDungeonIntroTutorialController.h"

#include "game/campaign/AreaIndex.h"
#include "game/dungeons/screens/end/DungeonVictoryPopupViewController.h"
#include "game/events/PopupEvents.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IUIStateWriter.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

namespace {
constexpr AreaIndex TutorialStage{0, 1, 2};
}

bool NewDungeonIntroTutorialController::IsDone() {
	return HasPassed(TutorialStage) || BaseTutorialController::IsDone();
}

void NewDungeonIntroTutorialController::Prepare() {
	const bool hasRunBefore = !progress.dungeonTriggered && dungeonCache.result() != DungeonResult::None;
	if (hasRunBefore || tutorialCache.freeDungeonPlayed()) return Congratulate(/*enqueue=*/true);
	uiState.SetDungeonLeaveEnabled(false);
	// After a lost run the tab stays unlocked, so that the player can try again.
	uiState.SetDungeonsLockState(!progress.dungeonTriggered);
	if (progress.dungeonTriggered)
		return disposables.Add(PopupOpenedEvent::BindTo<DungeonVictoryPopupViewController>(
			this, [this] { Congratulate(/*enqueue=*/false); }));
	disposables.Add(playerCache.highestAchievedStageBinder().BindAndInvoke(this, [this](const AreaIndex& stage) {
		if (stage == TutorialStage) TryStartTutorial();
	}));
}

Task<> NewDungeonIntroTutorialController::Script(std::int8_t) {
	progress.dungeonTriggered = true;
	co_await director->Say(
		TutorialDirector::WillowDefault, {.text = "boss_9_beat", .voice = "beat_boss_9", .enqueue = true});
	UnlockFeature(FeatureType::Dungeons);
	uiState.SetDungeonsLockState(false);
	co_await SharedLessons::EnterFirstDungeon(*director);
}

void NewDungeonIntroTutorialController::Congratulate(bool enqueue) {
	if (IsMarkedComplete()) return;
	progress.dungeonTriggered = false;
	director
		->Say(TutorialDirector::WillowPose,
			{.text = "dungeons_tutorial_complete",
				.voice = "dungeon_complete",
				.enqueue = enqueue,
				.show = PopupShowBehavior::None})
		.Forget();
	Complete();
}

void NewDungeonIntroTutorialController::Complete() {
	uiState.SetDungeonLeaveEnabled(true);
	uiState.SetDungeonsLockState(false);
	BaseTutorialController::Complete();
}

} // namespace critters
