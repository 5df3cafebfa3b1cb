/*
 * Announces the first boss with one dialogue and shows a different one when a boss battle is set
 * up. Battle setup drives both: the announcement goes through TryStartTutorial, while the boss
 * line is spoken directly by the handler. Neither completes the tutorial here; passing the first
 * stage does.
 */
#include "game/tutorials/scripts/autoboss/AutoBoss1TutorialController.h"

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

namespace {
constexpr AreaIndex FirstStage{0, 0, 0};
// The comparison is strict: a progress of 60 does not start the announcement yet.
constexpr std::int32_t AnnouncementProgress = 60;
} // namespace

bool AutoBoss1TutorialController::IsDone() { return HasPassed(FirstStage) || BaseTutorialController::IsDone(); }

void AutoBoss1TutorialController::Prepare() {
	disposables.Add(
		gameplayCache.onBattleSetupBinder().BindAndInvoke(this, &AutoBoss1TutorialController::OnBattleSetup));
	WhenStageIsPassed(FirstStage, [this] { Complete(); });
}

void AutoBoss1TutorialController::OnBattleSetup(BattleType type) {
	// The binding outlives completion, so later boss setups must be ignored here.
	if (IsMarkedComplete()) return;
	if (type == BattleType::Boss)
		director
			->Say(TutorialDirector::WillowDefault, {"tutorial_dialogue_boss1intro_short_2", "ftue_boss1intro_short_2"})
			.Forget();
	else if (playerCache.progressInLatestStage() > AnnouncementProgress)
		TryStartTutorial();
}

Task<> AutoBoss1TutorialController::Script(std::int8_t) {
	return director->Say(
		TutorialDirector::WillowDefault, {"tutorial_dialogue_boss1intro_short", "ftue_boss1intro_short"});
}

} // namespace critters
