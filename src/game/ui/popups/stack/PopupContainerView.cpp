#include "game/ui/popups/stack/PopupContainerView.h"

namespace critters {

void PopupContainerView::List(Members& m) {
	m("backgroundButton", backgroundButton)("darkBackground", darkBackground)("menuBarSpacer", menuBarSpacer);
	m("content", content)("popupParent", popupParent);
}

void PopupContainerView::SetMenuBarSpacerVisibility(bool visible) {
	menuBarSpacer->object().SetActive(visible);
	content->SetInsets({content->lowerInset().x, visible ? menuBarSpacer->height() : 0}, content->upperInset());
}

void PopupContainerView::SetBackgroundVisibility(PopupBackgroundType type) {
	darkBackground->object().SetActive(type != PopupBackgroundType::Disabled);
	darkBackground->SetAlpha(type == PopupBackgroundType::Dark ? 1 : 0);
}

} // namespace critters
