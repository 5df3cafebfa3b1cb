#include "game/tutorials/scripts/progress/Area2ReachTutorialController.h"

#include "game/campaign/AreaIndex.h"
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

namespace {
constexpr AreaIndex TargetStage{0, 1, 0};
}

bool Area2ReachTutorialController::IsDone() { return HasPassed(TargetStage) || BaseTutorialController::IsDone(); }

void Area2ReachTutorialController::Prepare() {
	disposables.Add(playerCache.highestAchievedStageBinder().BindAndInvoke(this, [this](const AreaIndex& stage) {
		if (stage == TargetStage) TryStartTutorial();
	}));
}

Task<> Area2ReachTutorialController::Script(std::int8_t) {
	if (!remoteConfig.featureFlags().improvedCollectionFtue) {
		co_await director->Say(TutorialDirector::WillowPose, {"tutorial_dialogue_area2reach", "ftue_world2Intro_1"});
		co_return Complete();
	}
	co_await director->Say(
		TutorialDirector::WillowPose, {"tutorial_dialogue_area2reach_dungeon", "tutorial_dialogue_area2reach_dungeon"});
	if (remoteConfig.featureFlags().rateUsEnabled) co_await director->UntilDismissed(popupFactory.CreateRateUsPopup());
	Complete();
}

} // namespace critters
