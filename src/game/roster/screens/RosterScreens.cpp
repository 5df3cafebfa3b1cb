/*
 * Makes the roster screens available to the rest of the game: it registers two view types under
 * their names and defines the factory methods that create the popup and the expansion button.
 */
#include "game/roster/screens/IncreaseRosterButtonViewController.h"
#include "game/roster/screens/RecyclingCritterGridView.h"
#include "game/roster/screens/RosterPopupViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterRosterScreens() {
	ComponentTypes::Add<RosterPopupView>("RosterPopupView");
	ComponentTypes::Add<RecyclingCritterGridView>("RecyclingCritterGridView");
}

// The critter may be null, in which case the popup opens without a selection.
PopupFactory::Popup PopupFactory::CreateRosterPopup(Critter selectedCritter) {
	return Push<RosterPopupViewController>(MenuPresentation, std::move(selectedCritter), rewarder());
}

std::shared_ptr<IncreaseRosterButtonViewController> ViewControllerFactory::CreateIncreaseRosterButton(
	Ref<IncreaseRosterButtonView> view) {
	return Create<IncreaseRosterButtonViewController>(view);
}

} // namespace critters
