#pragma once

#include "game/ui/popups/PopupPresentationArgs.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// The container of one popup in the popup stack, with the dark overlay and a background button that receives the taps
// beside the popup.
class PopupContainerView : public Component {
public:
	Ref<UiButton> backgroundButton;
	Ref<Group> darkBackground;
	Ref<Rectangle> menuBarSpacer;
	Ref<Rectangle> content; // everything above the spacer
	Ref<Object> popupParent;

	IEventBinder<>& onBackgroundClick() { return backgroundButton->clicked(); }
	// The spacer keeps the popup off the menu bar, which then stays visible and takes taps.
	void SetMenuBarSpacerVisibility(bool visible);
	void SetBackgroundVisibility(PopupBackgroundType type);

	void List(Members& m) override;
};

} // namespace critters
