#include "game/tutorials/scripts/progress/FeatureUnlockPreviewTutorialController.h"

#include "game/features/FeaturesUnlockService.h"
#include "game/logging/AppLogger.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "velmora/base/text/Format.h"

namespace critters {

std::string FeatureUnlockPreviewTutorialController::tutorialKey() const {
	return TutorialIdPrefix + NameOf(feature->featureType);
}

bool FeatureUnlockPreviewTutorialController::IsDone() {
	return featuresUnlockService.IsFeatureUnlocked(feature->featureType) && BaseTutorialController::IsDone();
}

void FeatureUnlockPreviewTutorialController::Prepare() {
	disposables.Add(featuresUnlockService.onFeatureUnlockedBinder().Bind(this, [this](const FeatureUnlock& unlock) {
		if (unlock.featureType == feature->featureType) TryStartTutorial(0, unlock.skipFtueQueue);
	}));
	// The game may have been closed, or a dungeon entered, before its turn. After another stage it is no news any more.
	if (featuresUnlockService.IsFeatureUnlocked(feature->featureType) &&
		feature->unlockAreaIndex == playerCache.highestAchievedStage())
		TryStartTutorial();
}

Task<> FeatureUnlockPreviewTutorialController::Script(std::int8_t) {
	AppLogger::Debug(Format("[FeatureUnlockPreview] Showing preview for {0}", feature->featureType));
	co_await director->UntilDismissed(popupFactory.CreateFeatureUnlockFtuePopup(feature));
	AppLogger::Debug(Format("[FeatureUnlockPreview] Showing location for {0}", feature->featureType));
	Complete();
}

} // namespace critters
