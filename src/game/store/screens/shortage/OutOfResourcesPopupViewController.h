#pragma once

#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/options/OptionsPopupView.h"

namespace critters {

class IUIStateReader;

// Tells the player which currency is missing. If the store is unlocked, it offers to open the section that sells it.
// Open it with OORPopupHelper::Show.
class OutOfResourcesPopupViewController final : public AnimatedPopupViewController<OptionsPopupView> {
public:
	NAMED(OutOfResourcesPopupViewController);
	OutOfResourcesPopupViewController(ItemType itemType, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return {ItemType::HardCurrency, itemType}; }
	OptionsSelectionSetup OptionsWithStore();
	OptionsSelectionSetup OptionsWithoutStore() const;

	IUIStateReader& uiStateCache;
	const ItemType itemType;
};

} // namespace critters
