/*
 * Registers the breeding components under their names, so that they can be created by name, and
 * supplies the popup factory's function that pushes the breeding screen with the menu
 * presentation.
 */
#include "game/breeding/screens/BreedingParentView.h"
#include "game/breeding/screens/BreedingViewController.h"
#include "game/breeding/screens/Egg.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterBreedingScreens() {
	ComponentTypes::Add<BreedingView>("BreedingView");
	ComponentTypes::Add<BreedingParentView>("BreedingParentView");
	ComponentTypes::Add<Egg>("Egg");
}

PopupFactory::Popup PopupFactory::CreateBreedingPopup() { return Push<BreedingViewController>(MenuPresentation); }

} // namespace critters
