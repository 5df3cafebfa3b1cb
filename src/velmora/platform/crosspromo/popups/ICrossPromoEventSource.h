#pragma once

#include "velmora/base/events/BindableEvent.h"

namespace velmora {

// A request to show a popup for a click link. actionId is the journey action to confirm afterwards.
struct CrossPromoTrigger {
	std::string clickLinkId;
	std::string popupId;
	std::string actionId;
};

// Tells cross-promotion when to show a popup, and whether popups were delivered and clicked. Games may supply their
// own, which then has to remember what was seen: each trigger shows its popup.
class ICrossPromoEventSource : public IDisposable {
public:
	virtual IEventBinder<CrossPromoTrigger>& onCrossPromoTriggered() = 0;
	// Both carry the popup id, and are raised for popups without click link, too.
	virtual IEventBinder<std::string>& onPopupDelivered() = 0;
	virtual IEventBinder<std::string>& onPopupClicked() = 0;
};

} // namespace velmora
