#pragma once

#include <cstddef>

class UpgradeOffering;

// What the training popup's grid asks of the tab that is shown.
class IUpgradeSelectionHandler {
public:
	// Whether a tap may add or remove it. It tells the player why not.
	virtual bool CanSelectOffering(const UpgradeOffering& offering) = 0;
	// Into the first empty slot, or out of its slot.
	virtual void Select(const UpgradeOffering& offering) = 0;
	virtual bool IsSelected(const UpgradeOffering& offering) const = 0;

protected:
	~IUpgradeSelectionHandler() = default;
};
