/*
 * Registers the editor's view under a fixed type name and has the popup factory push its view
 * controller with the default presentation arguments.
 */
#include "game/profiles/screens/editor/PlayerProfileEditorPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterProfileEditorScreens() {
	ComponentTypes::Add<PlayerProfileEditorPopupView>("PlayerProfileEditorPopupView");
}

PopupFactory::Popup PopupFactory::CreatePlayerProfileEditPopup() {
	return Push<PlayerProfileEditorPopupViewController>(DefaultPresentationArgs);
}

} // namespace critters
