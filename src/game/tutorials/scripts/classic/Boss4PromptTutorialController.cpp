/*
 * Points at the boss button when the fourth boss is ready, and completes as soon as the hand
 * starts to close, without waiting for the fight's outcome. A player who has already passed the
 * stage counts as done.
 */
#include "game/tutorials/scripts/classic/Boss4PromptTutorialController.h"

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

namespace {
constexpr AreaIndex Level4Stage{0, 0, 3};
}

bool Boss4PromptTutorialController::IsDone() { return HasPassed(Level4Stage) || BaseTutorialController::IsDone(); }

void Boss4PromptTutorialController::Prepare() {
	WhenBossIsReady(Level4Stage, [this] { TryStartTutorial(); });
}

Task<> Boss4PromptTutorialController::Script(std::int8_t) {
	co_await director->PointAt({director->BossButton()}, {.enqueue = true, .show = PopupShowBehavior::CloseAll});
	Complete();
}

} // namespace critters
