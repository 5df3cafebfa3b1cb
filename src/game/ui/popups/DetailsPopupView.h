#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

// The base of popups that only tell something, and have a button to close them. A screen that embeds one can put its
// own buttons into the footer.
class DetailsPopupView : public BaseAnimatedPopupView {
public:
	Ref<UiButton> closeButton;
	Ref<Object> footer; // the panel's column, if others may add to it

	IEventBinder<>& onClose() { return closeButton->clicked(); }
	void Close() { closeButton->Invoke(); }

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("closeButton", closeButton).Optional("footer", footer);
	}
};
