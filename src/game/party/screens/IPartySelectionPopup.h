#pragma once

#include "base/events/BindableEvent.h"

// What the dungeons hear from the popup in which their party is chosen. Both events carry the unique ids by slot, with
// empty texts for empty slots; closing the popup is up to the listener.
class IPartySelectionPopup {
public:
	virtual ~IPartySelectionPopup() = default;
	virtual IEventBinder<std::vector<std::string>>& onPartySelected() = 0;
	virtual IEventBinder<std::vector<std::string>>& onSweepLastSelected() = 0;
};
