/*
 * Watches the highest achieved stage, plays the subclass's cheer when it equals stage(), and
 * completes once that dialogue starts to close.
 */
#include "game/tutorials/scripts/bosses/BossBeatenTutorialController.h"

#include "game/campaign/AreaIndex.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

bool BossBeatenTutorialController::IsDone() { return HasPassed(stage()) || BaseTutorialController::IsDone(); }

void BossBeatenTutorialController::Prepare() {
	disposables.Add(playerCache.highestAchievedStageBinder().BindAndInvoke(this, [this](const AreaIndex& reached) {
		// Only an exact match cheers. A player already further on gets no late dialogue; the
		// tutorial just completes.
		if (reached == stage()) TryStartTutorial();
		if (reached > stage()) Complete();
	}));
}

Task<> BossBeatenTutorialController::Script(std::int8_t) {
	co_await director->Say(TutorialDirector::WillowPose, cheer());
	Complete();
}

} // namespace critters
