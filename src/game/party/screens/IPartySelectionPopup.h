#pragma once

#include "velmora/base/events/BindableEvent.h"

namespace critters {

// The popup in which the party for a dungeon is selected. Both events pass one unique id per slot; an empty slot has an
// empty id. The listener closes the popup.
class IPartySelectionPopup {
public:
	virtual ~IPartySelectionPopup() = default;
	virtual IEventBinder<std::vector<std::string>>& onPartySelected() = 0;
	virtual IEventBinder<std::vector<std::string>>& onSweepLastSelected() = 0;
};

} // namespace critters
