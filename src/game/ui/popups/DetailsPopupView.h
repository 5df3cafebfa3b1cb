#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// Base of popups that only show information and have a close button. A screen that embeds one can add buttons to the
// footer.
class DetailsPopupView : public BaseAnimatedPopupView {
public:
	Ref<UiButton> closeButton;
	Ref<Object> footer; // the bottom of the panel, where other screens may add buttons

	IEventBinder<>& onClose() { return closeButton->clicked(); }
	void Close() { closeButton->Invoke(); }

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("closeButton", closeButton).Optional("footer", footer);
	}
};

} // namespace critters
