/*
 * Connects the feature popups to the rest of the interface. It registers their view components by
 * name and implements the PopupFactory methods that push their view controllers.
 */
#include "game/features/screens/FeatureUnlockFtuePopupViewController.h"
#include "game/features/screens/FeatureUnlockPreviewCell.h"
#include "game/features/screens/FeaturesUnlockPreviewPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterFeatureScreens() {
	ComponentTypes::Add<FeatureUnlockPreviewCell>("FeatureUnlockPreviewCell");
	ComponentTypes::Add<FeatureUnlockFtuePopupView>("FeatureUnlockFtuePopupView");
	ComponentTypes::Add<FeaturesUnlockPreviewPopupView>("FeaturesUnlockPreviewPopupView");
}

PopupFactory::Popup PopupFactory::CreateFeaturesUnlockPreview() {
	return Push<FeaturesUnlockPreviewPopupViewController>(DefaultPresentationArgs);
}

// The controller shares ownership of the feature, so the information outlives the caller's own
// reference while the popup is open.
PopupFactory::Popup PopupFactory::CreateFeatureUnlockFtuePopup(std::shared_ptr<FeatureUnlockInformation> feature) {
	return Push<FeatureUnlockFtuePopupViewController>(DetailPresentation, std::move(feature));
}

} // namespace critters
