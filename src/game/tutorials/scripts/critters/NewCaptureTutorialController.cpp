/*
 * Explains the first wild critter during its battle and leads the player to the capture button.
 * The battle binders set up in Prepare keep wildCritter up to date, and the coroutines wait on
 * that state, so they notice when the critter is beaten or gone. Capture time is unlimited from
 * Prepare until Complete.
 */
#include "game/tutorials/scripts/critters/NewCaptureTutorialController.h"

#include "game/battle/flows/IGameFlowController.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/dex/screens/DexPopupViewController.h"
#include "game/events/PopupEvents.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

namespace {

// Chosen so that the fight lasts about as long as the dialogue.
constexpr std::int32_t WildCritterHp = 280;

} // namespace

// This can turn true in the middle of the script, as soon as the roster grows. Script uses that to
// tell a successful capture from a missed one.
bool NewCaptureTutorialController::IsDone() {
	return rosterCache.rosterSize() > 1 || tutorialCache.firstCritterCaptured() || BaseTutorialController::IsDone();
}

void NewCaptureTutorialController::Prepare() {
	disposables.Add({gameplayCache.onBattleStartBinder().Bind(this, &NewCaptureTutorialController::OnBattleStart),
		gameplayCache.onBattleSetupBinder().Bind(this, &NewCaptureTutorialController::OnBattleSetup),
		gameplayCache.onCaptureModeEntered().Bind(this, [this] { wildCritter = WildCritter::Beaten; }),
		PopupClosedEvent::BindTo<DexPopupViewController>(this, [this] { Complete(); })});
	SwitchInfiniteCaptureTime(true);
}

void NewCaptureTutorialController::OnBattleStart(BattleType type) {
	if (type != BattleType::Capture) return;
	wildCritter = WildCritter::Fighting;
	// While the tutorial is scheduled, or once it is complete, wild critters keep their own HP.
	if (scheduled() || IsMarkedComplete()) return;
	for (const auto& enemy : SharedLessons::Enemies()) {
		enemy->characterHandler()->OverrideHp(WildCritterHp);
		enemy->characterHandler()->TriggerStatsChanged();
	}
	TryStartTutorial();
}

void NewCaptureTutorialController::OnBattleSetup(BattleType type) {
	// Setting up another battle means that the previous wild critter is gone. Setup has to come
	// before the start event, or it would erase the Fighting state.
	if (type != BattleType::None) wildCritter = WildCritter::None;
}

Task<> NewCaptureTutorialController::Script(std::int8_t) {
	// The script may start late, when the critter is already gone; then there is nothing to
	// explain.
	if (!IsDone() && wildCritter != WildCritter::None) co_await LeadToCapture();
	// The battle was lost, or the player skipped the capture.
	if (!IsDone()) co_return Postpone();
	// Normally the dex opens for the new critter; a feature flag can disable that.
	co_await director->UntilNoPopupIsShown();
	Complete();
}

Task<> NewCaptureTutorialController::LeadToCapture() {
	co_await director->Say(TutorialDirector::WillowDefault, {"tutorial_dialogue_capture1", "ftue_capture_1"});
	co_await director->Until([this] { return wildCritter != WildCritter::Fighting; });
	// The state went to None without capture mode, so there is no capture to point at.
	if (wildCritter == WildCritter::None) co_return;
	co_await director->PointLater(director->CaptureButton());
	// Without the second condition, a skipped capture would leave the script waiting for a roster
	// that does not grow.
	co_await director->Until([this] { return rosterCache.rosterSize() > 1 || wildCritter == WildCritter::None; });
}

void NewCaptureTutorialController::Complete() {
	BaseTutorialController::Complete();
	SwitchInfiniteCaptureTime(false);
}

void NewCaptureTutorialController::SwitchInfiniteCaptureTime(bool enable) {
	if (const auto flow = gameplayCache.defaultGameFlowController()) flow->SwitchInfiniteCaptureTime(enable);
}

} // namespace critters
