#pragma once

#include <cstddef>

namespace critters {

class UpgradeOffering;

// The tab of the training popup that handles the grid's selection.
class IUpgradeSelectionHandler {
public:
	// Whether the offering can be added or removed. If not, this tells the player why.
	virtual bool CanSelectOffering(const UpgradeOffering& offering) = 0;
	// Adds the offering to the first empty slot, or removes it from its slot.
	virtual void Select(const UpgradeOffering& offering) = 0;
	virtual bool IsSelected(const UpgradeOffering& offering) const = 0;

protected:
	~IUpgradeSelectionHandler() = default;
};

} // namespace critters
