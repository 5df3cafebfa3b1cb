#include "game/campaign/screens/defeat/ContextualDefeatPopupView.h"
#include "game/campaign/screens/defeat/ContextualDefeatPopupViewController.h"
#include "game/campaign/screens/defeat/DefeatGuidance.h"
#include "game/campaign/screens/defeat/DefeatOptionButton.h"
#include "game/campaign/screens/defeat/PartyDefeatedPopupView.h"
#include "game/campaign/screens/defeat/PartyDefeatedPopupViewController.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/party/screens/slots/PartySlotsViewController.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/ui/controllers/ICharacterSelectionHandler.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterDefeatScreens() {
	ComponentTypes::Add<ContextualDefeatPopupView>("ContextualDefeatPopupView");
	ComponentTypes::Add<DefeatOptionButton>("DefeatOptionButton");
	ComponentTypes::Add<PartyDefeatedPopupView>("PartyDefeatedPopupView");
}

PopupFactory::Popup PopupFactory::CreateDefeatedPopup() {
	return PushOrEnqueue<PartyDefeatedPopupViewController>(true, DefaultPresentationArgs);
}

PopupFactory::Popup PopupFactory::CreateContextualDefeatPopup(std::shared_ptr<MenuTabViewController> menuBar,
	std::shared_ptr<PartySlotsViewController> partySlots, std::shared_ptr<CharacterInfoTabsViewController> infoTabs,
	std::shared_ptr<ICharacterSelectionHandler> selection) {
	const DefeatGuidance::Screens screens{menuBar, partySlots, infoTabs, selection};
	return PushOrEnqueue<ContextualDefeatPopupViewController>(
		true, DefaultPresentationArgs, Make<DefeatGuidance>(screens, *this));
}

} // namespace critters
