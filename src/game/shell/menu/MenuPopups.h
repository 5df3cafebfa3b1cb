#pragma once

#include "game/ui/popups/PopupArguments.h"

namespace critters {

// Interfaces of the popups behind the menu tabs, for the menu bar and UINavigator.

// The store popup, which can scroll to a section while it is open.
class IStoreSectionPopup {
public:
	virtual ~IStoreSectionPopup() = default;
	virtual void ShowStoreTab(TargetSection section) = 0;
};

// The roster popup, which can open on its equipment tab.
class IRosterPopup {
public:
	virtual ~IRosterPopup() = default;
	virtual void PresentEquipmentOnLoad() = 0;
};

} // namespace critters
