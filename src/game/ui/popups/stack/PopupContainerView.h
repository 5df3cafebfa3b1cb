#pragma once

#include "engine/picture/Group.h"
#include "engine/ui/Rectangle.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "game/ui/widgets/UiButton.h"

// Holds the view of one popup, the veil behind it and the background that takes the taps beside it.
class PopupContainerView : public Component {
public:
	Ref<UiButton> backgroundButton;
	Ref<Group> darkBackground;
	Ref<Rectangle> menuBarSpacer;
	Ref<Rectangle> content; // all but the spacer
	Ref<Object> popupParent;

	IEventBinder<>& onBackgroundClick() { return backgroundButton->clicked(); }
	// With the spacer, nothing of the popup covers the menu bar or takes its taps.
	void SetMenuBarSpacerVisibility(bool visible);
	void SetBackgroundVisibility(PopupBackgroundType type);

	void List(Members& m) override;
};
