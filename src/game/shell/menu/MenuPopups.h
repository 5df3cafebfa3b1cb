#pragma once

#include "game/ui/popups/PopupArguments.h"

// What the menu bar and the navigator ask of the popups behind the tabs, beyond opening and closing them.

// A store that can jump to a section while it is open.
class IStoreSectionPopup {
public:
	virtual ~IStoreSectionPopup() = default;
	virtual void ShowStoreTab(TargetSection section) = 0;
};

// The roster, which can open on the equipment.
class IRosterPopup {
public:
	virtual ~IRosterPopup() = default;
	virtual void PresentEquipmentOnLoad() = 0;
};
