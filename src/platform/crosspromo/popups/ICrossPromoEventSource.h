#pragma once

#include "base/events/BindableEvent.h"

namespace Velmora {

// A request to show a popup that promotes a click link, and the action to confirm once it is shown.
struct CrossPromoTrigger {
	std::string clickLinkId;
	std::string popupId;
	std::string actionId;
};

// Tells cross-promotion when to show a popup and what became of popups. A game may supply its own.
class ICrossPromoEventSource : public IDisposable {
public:
	virtual IEventBinder<CrossPromoTrigger>& onCrossPromoTriggered() = 0;
	// These two carry the popup id, also of popups that promote nothing.
	virtual IEventBinder<std::string>& onPopupDelivered() = 0;
	virtual IEventBinder<std::string>& onPopupClicked() = 0;
};

} // namespace Velmora
