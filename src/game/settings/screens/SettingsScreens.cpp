#include "game/settings/screens/RateUsPopupViewController.h"
#include "game/settings/screens/SettingsPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterSettingsScreens() {
	ComponentTypes::Add<RateUsPopupView>("RateUsPopupView");
	ComponentTypes::Add<SettingsPopupView>("SettingsPopupView");
}

PopupFactory::Popup PopupFactory::CreateSettingsPopup() {
	return Push<SettingsPopupViewController>(DefaultPresentationArgs);
}

PopupFactory::Popup PopupFactory::CreateRateUsPopup() {
	return Push<RateUsPopupViewController>(
		{.showBehavior = PopupShowBehavior::HideAll, .backgroundType = PopupBackgroundType::Dark});
}

} // namespace critters
