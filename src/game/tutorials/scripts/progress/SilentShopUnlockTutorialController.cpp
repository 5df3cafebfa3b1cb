#include "game/tutorials/scripts/progress/SilentShopUnlockTutorialController.h"

#include "game/features/IUIStateWriter.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

void SilentShopUnlockTutorialController::Prepare() {
	uiState.SetShopLockState(true);
	WhenStageIsPassed({0, 0, 4}, [this] { Complete(); });
}

void SilentShopUnlockTutorialController::Complete() {
	BaseTutorialController::Complete();
	uiState.SetShopLockState(false);
}

} // namespace critters
