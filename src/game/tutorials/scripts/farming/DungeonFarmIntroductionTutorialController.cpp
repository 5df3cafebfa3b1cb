#include "game/tutorials/scripts/farming/DungeonFarmIntroductionTutorialController.h"

#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IUIStateWriter.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

Task<> DungeonFarmIntroductionTutorialController::Introduce() {
	// The map's tab is unlocked first, because the hand points at it. The feature is announced later.
	uiState.SetMapLockState(false);
	return director->Say(
		TutorialDirector::WillowDefault, {"dungeon_farm_tutorial_intro", "dungeon_farm_tutorial_intro"});
}

// The announcement is enqueued, since the hand would cover it.
void DungeonFarmIntroductionTutorialController::OnWorldMapReady() {
	featuresUnlockService.ForceUnlockFeature(FeatureType::Map, TutorialId);
}

} // namespace critters
