#pragma once

#include "game/rules/MenuTabType.h"
#include "game/ui/tabs/BaseTabView.h"

namespace critters {

// The menu bar at the bottom of the screen.
class MenuTabView final : public BaseTabView<MenuTabType> {
public:
	// Lets the open tab stick out above the bar. Raised, it is drawn over the popup that ends there.
	void SetOpenTabRaised(bool raised);
};

} // namespace critters
