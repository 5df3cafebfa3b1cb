#include "game/tutorials/scripts/bosses/BaseBossPromptTutorialController.h"

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

bool BaseBossPromptTutorialController::IsDone() { return HasPassed(targetStage()) || BaseTutorialController::IsDone(); }

void BaseBossPromptTutorialController::Prepare() {
	disposables.Add({gameplayCache.onBattleStartBinder().Bind(this, &BaseBossPromptTutorialController::OnBattleStart),
		gameplayCache.onBattleSetupBinder().Bind(this, &BaseBossPromptTutorialController::OnBattleSetup)});
	WhenBossIsReady(targetStage(), [this] { TryStartTutorial(); });
	WhenStageIsPassed(targetStage(), [this] { Complete(false); });
}

Task<> BaseBossPromptTutorialController::OnBeforePrompt() { co_return; }

Task<> BaseBossPromptTutorialController::Script(std::int8_t) {
	// The boss fight was started while this tutorial was waiting in the queue.
	if (promptCompleted) co_return ReleaseQueue();
	co_await OnBeforePrompt();
	promptShown = true;
	if (gameplayCache.onBattleSetupBinder().value() != BattleType::Capture) ShowPrompt();
}

// A captured critter joins the roster only after the next wave has been set up. The page of a new species comes first;
// behind the hand, it would cover the boss fight.
Task<> BaseBossPromptTutorialController::ShowPromptAgain() {
	co_await NextFrame(director->token());
	if (gameplayCache.onBattleSetupBinder().value() == BattleType::Enemy) ShowPrompt();
}

void BaseBossPromptTutorialController::ShowPrompt() {
	if (!prompt && !promptCompleted) prompt = director->ShowHand({director->BossButton()}, {.enqueue = true});
}

void BaseBossPromptTutorialController::HidePrompt() {
	if (const auto shown = std::exchange(prompt, nullptr)) shown->Dismiss();
}

void BaseBossPromptTutorialController::OnBattleSetup(BattleType type) {
	if (type == BattleType::Capture || type == BattleType::Boss) HidePrompt();
	if (type == BattleType::Boss && playerCache.currentStage() == targetStage()) promptCompleted = true;
	if (type == BattleType::Enemy && promptShown) ShowPromptAgain().Forget();
}

void BaseBossPromptTutorialController::OnBattleStart(BattleType type) {
	if (type != BattleType::Boss || playerCache.currentStage() != targetStage()) return;
	promptCompleted = true;
	ReleaseQueue();
}

} // namespace critters
