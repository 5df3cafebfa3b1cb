#pragma once

#include "game/rules/MenuTabType.h"
#include "game/ui/tabs/BaseTabView.h"

// The bar along the lower edge of the screen.
class MenuTabView final : public BaseTabView<MenuTabType> {
public:
	// The plate of the open tab rises above the bar. Raised, it is drawn over the popup that ends there.
	void SetOpenTabRaised(bool raised);
};
