#include "game/tutorials/scripts/farming/DungeonFarmIntroductionTutorialController.h"

#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IUIStateWriter.h"
#include "game/tutorials/scripts/TutorialDirector.h"

Task<> DungeonFarmIntroductionTutorialController::Introduce() {
	// The hand needs the tab before the feature is announced.
	uiState.SetMapLockState(false);
	return director->Say(
		TutorialDirector::WillowDefault, {"dungeon_farm_tutorial_intro", "dungeon_farm_tutorial_intro"});
}

// The preview waits for its turn, since the hand would cover it.
void DungeonFarmIntroductionTutorialController::OnWorldMapReady() {
	featuresUnlockService.ForceUnlockFeature(FeatureType::Map, TutorialId);
}
