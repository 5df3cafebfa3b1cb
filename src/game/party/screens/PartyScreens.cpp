/*
 * Registers the views of the party popups by name and defines the PopupFactory methods that open
 * these popups. Callers get a popup from the factory and do not need to know which controller is
 * behind it.
 */
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/party/screens/management/AdvancedPartyManagementPopupViewController.h"
#include "game/party/screens/selection/PartySelectPopupView.h"
#include "game/party/screens/selection/PartySelectionPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

// The names are plain strings, so renaming a class does not change them.
void RegisterPartyScreens() {
	ComponentTypes::Add<PartyManagementPopupView>("PartyManagementPopupView");
	ComponentTypes::Add<AdvancedPartyManagementPopupView>("AdvancedPartyManagementPopupView");
	ComponentTypes::Add<AutoSwapPartyManagementPopupView>("AutoSwapPartyManagementPopupView");
	ComponentTypes::Add<PartySelectPopupView>("PartySelectPopupView");
}

// The flag is read at each call, so a popup that is already open keeps its controller when the
// flag changes.
PopupFactory::Popup PopupFactory::CreatePartyManagement(Party party) {
	if (remoteConfig.featureFlags().improvedCollectionFtue)
		return Push<AdvancedPartyManagementPopupViewController>(DefaultPresentationArgs, std::move(party));
	return Push<PartyManagementPopupViewController>(DefaultPresentationArgs, std::move(party));
}

// Packs the text, icon and color into one ConfirmButton value for the controller.
PopupFactory::Popup PopupFactory::CreatePartySelection(Party party, const LocalizedString& confirmationText,
	UIButtonIcon confirmationIcon, const Color& costTextColor, std::shared_ptr<DungeonConfig> dungeon) {
	return Push<PartySelectionPopupViewController>(DetailPresentation, std::move(party),
		PartySelectionPopupViewController::ConfirmButton{confirmationText, confirmationIcon, costTextColor},
		std::move(dungeon));
}

} // namespace critters
