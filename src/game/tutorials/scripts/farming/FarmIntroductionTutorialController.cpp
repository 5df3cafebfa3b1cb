#include "game/tutorials/scripts/farming/FarmIntroductionTutorialController.h"

#include "game/features/IUIStateWriter.h"
#include "game/logging/AppLogger.h"
#include "game/tutorials/scripts/farming/BaseFarmTutorialController.h"

namespace critters {

void FarmIntroductionTutorialController::Prepare() {
	uiState.SetMapLockState(true);
	BaseFarmTutorialController::Prepare();
}

Task<> FarmIntroductionTutorialController::Introduce() {
	uiState.SetMapLockState(false);
	return BaseFarmTutorialController::Introduce();
}

void FarmIntroductionTutorialController::OnWorldMapReady() {
	AppLogger::Debug("[MAP] FTUE TRIGGERED: farm land button");
}

void FarmIntroductionTutorialController::Complete() {
	uiState.SetMapLockState(false);
	BaseFarmTutorialController::Complete();
}

} // namespace critters
