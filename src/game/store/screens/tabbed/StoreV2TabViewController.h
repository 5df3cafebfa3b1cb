#pragma once

#include "game/store/screens/tabbed/StoreV2TabView.h"
#include "game/ui/tabs/BaseTabViewController.h"
#include "game/ui/tabs/FluidTabButton.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// Creates the store's tab bar and divides its width among the visible tabs.
class StoreV2TabViewController final : public BaseTabViewController<StoreV2TabView, StoreTabType> {
public:
	StoreV2TabViewController(std::vector<TabButtonData<StoreTabType>> tabData, ViewControllerContext& context)
		: BaseTabViewController(tabData, context) {}

	// Raised when the player taps a tab.
	IEventBinder<StoreTabType>& onTabSelected() { return view->onTabSelect(); }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override {
		co_await BaseTabViewController::OnLoadComplete(cancellation);
		co_await NextFrame(cancellation);
		for (const auto& [tab, button] : view->buttonMap()) {
			button->object().Find<FluidTabButton>()->BakeLayout(*view->horizontalLayoutGroup);
			button->SetText(Localizer::Localize(ToLocalizationKey(tab)));
		}
	}
};

} // namespace critters
