#include "game/tutorials/scripts/progress/Area3ReachTutorialController.h"

#include "game/campaign/AreaIndex.h"
#include "game/features/IUIStateWriter.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

namespace {
constexpr AreaIndex TargetStage{0, 2, 0};
}

bool Area3ReachTutorialController::IsDone() { return HasPassed(TargetStage) || BaseTutorialController::IsDone(); }

void Area3ReachTutorialController::Prepare() {
	uiState.SetDefeatPopupPresentationEnabled(false);
	disposables.Add(playerCache.highestAchievedStageBinder().BindAndInvoke(this, [this](const AreaIndex& stage) {
		if (stage >= TargetStage) Complete();
	}));
}

void Area3ReachTutorialController::Complete() {
	BaseTutorialController::Complete();
	uiState.SetDefeatPopupPresentationEnabled(true);
}

} // namespace critters
