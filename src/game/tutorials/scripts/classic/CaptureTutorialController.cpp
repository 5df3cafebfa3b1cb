/*
 * Leads the player through a capture on the third stage, adding the new critter to the party, and
 * the boss fight that follows. Prepare either resumes at the boss or binds the events that start
 * Script at the capture or the party lesson, and Script continues from there. The binders keep
 * inCaptureMode current, which TeachCapture waits for. Complete undoes the two restrictions set up
 * along the way, the blocked boss button and the unlimited capture time.
 */
#include "game/tutorials/scripts/classic/CaptureTutorialController.h"

#include "game/battle/flows/IGameFlowController.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

namespace {
constexpr AreaIndex ThirdStage{0, 0, 2};
// Script compares these with <=, so their order is the order of the lessons: a start at 2 skips
// TeachCapture, and a start at 4 skips both lessons.
enum Step : std::int8_t { Capture = 0, JoinParty = 2, CallBoss = 4 };
} // namespace

bool CaptureTutorialController::IsDone() { return HasPassed(ThirdStage) || BaseTutorialController::IsDone(); }

void CaptureTutorialController::Prepare() {
	WhenStageIsPassed(ThirdStage, [this] { Complete(); });
	// With two party members both lessons are behind the player, so only the boss remains. The
	// callback above is registered first because it is still needed to complete the tutorial.
	if (rosterCache.GetActivePartySize() > 1) return Execute(CallBoss);
	WhenBossIsReady(ThirdStage, [this] {
		if (rosterCache.GetActivePartySize() < 2) screen.gameplay->bossButtonViewController()->BlockBossButton();
	});
	SwitchInfiniteCaptureTime(!tutorialCache.firstCritterCaptured());
	disposables.Add(gameplayCache.onBattleStartBinder().Bind(this, [this](BattleType type) {
		if (type == BattleType::Capture && playerCache.currentStage() == ThirdStage &&
			!tutorialCache.firstCritterCaptured())
			TryStartTutorial(Capture);
	}));
	disposables.Add({gameplayCache.onCaptureModeEntered().Bind(this, [this] { inCaptureMode = true; }),
		gameplayCache.onCaptureModeExited().Bind(this, [this] { inCaptureMode = false; })});
	// The immediate invocation catches a critter that was already in the roster before this
	// binding, for which no further roster change would come.
	disposables.Add(rosterCache.rosterChangedBinder().BindAndInvoke(this, [this] {
		if (rosterCache.rosterSize() > 1) TryStartTutorial(JoinParty);
	}));
}

Task<> CaptureTutorialController::Script(std::int8_t step) {
	if (step <= Capture) co_await TeachCapture();
	if (step <= JoinParty) co_await TeachParty();
	const auto isBossReady = [this] { return IsBossReady() && playerCache.currentStage() >= ThirdStage; };
	// Where bosses come unasked there is nothing to wait for, so the script frees the button and
	// ends; the stage callback from Prepare completes the tutorial.
	if (bossesComeUnasked() && !isBossReady())
		co_return screen.gameplay->bossButtonViewController()->UnlockBossButton();
	co_await director->Until(isBossReady);
	// The stage may have been passed during the wait, and then the boss must not be offered again.
	if (IsDone()) co_return;
	const double pause = bossesComeUnasked() && step == CallBoss ? 0 : bossPromptDelay();
	co_await SharedLessons::OfferBoss(*director, screen.gameplay->bossButtonViewController(), pause);
}

Task<> CaptureTutorialController::TeachCapture() {
	if (bossesComeUnasked()) director->KeepWalking();
	co_await director->Say(TutorialDirector::WillowDefault, {"tutorial_dialogue_capture1", "ftue_capture_1"});
	co_await director->Until([this] { return inCaptureMode; });
	co_await director->PointLater(director->CaptureButton());
	co_await director->Expect("the capture", [this] { return rosterCache.rosterSize() > 1; });
}

Task<> CaptureTutorialController::TeachParty() {
	SwitchInfiniteCaptureTime(false);
	// The player may have added the critter without help. Then the dialogue and lesson are
	// skipped, but the queue is still released.
	if (const auto waiting = rosterCache.GetNonPartyRosterMembers(nullptr); !waiting.empty()) {
		co_await director->Say(TutorialDirector::WillowDefault,
			{.text = "tutorial_dialogue_capture2",
				.voice = "ftue_partyManagement_1",
				.about = waiting.front(),
				.enqueue = !bossesComeUnasked()});
		co_await SharedLessons::AddToParty(*director);
	}
	ReleaseQueue();
}

void CaptureTutorialController::Complete() {
	SwitchInfiniteCaptureTime(false);
	screen.gameplay->bossButtonViewController()->UnlockBossButton();
	BaseTutorialController::Complete();
}

void CaptureTutorialController::SwitchInfiniteCaptureTime(bool enable) {
	if (const auto flow = gameplayCache.defaultGameFlowController()) flow->SwitchInfiniteCaptureTime(enable);
}

} // namespace critters
