#pragma once

#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/options/OptionsPopupView.h"

class IUIStateReader;

// Names the currency that the player lacks. Once the store is unlocked, it offers the way to the section that sells it.
// Open it with OORPopupHelper::Show.
class OutOfResourcesPopupViewController final : public AnimatedPopupViewController<OptionsPopupView> {
public:
	OutOfResourcesPopupViewController(ItemType itemType, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return {ItemType::HardCurrency, itemType}; }
	OptionsSelectionSetup OptionsWithStore();
	OptionsSelectionSetup OptionsWithoutStore() const;

	IUIStateReader& uiStateCache;
	const ItemType itemType;
};
