#pragma once

#include "game/store/screens/shortage/ShortageNotice.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/options/OptionsPopupView.h"

namespace critters {

// Tells the player that they hold too few gems. It offers nothing, since gems cannot be bought.
class SmartGemsPopupViewController final : public AnimatedPopupViewController<OptionsPopupView> {
public:
	NAMED(SmartGemsPopupViewController);
	SmartGemsPopupViewController(std::int64_t requiredAmount, ViewControllerContext& context)
		: AnimatedPopupViewController(context), requiredAmount_(requiredAmount) {}

	// The whole price, not the missing amount.
	std::int64_t requiredAmount() const { return requiredAmount_; }
	static OptionsSelectionSetup GetSimpleOptions() { return ShortageNotice(ItemType::HardCurrency); }

private:
	Task<> OnLoadComplete(CancellationToken) override {
		disposables.Add(view->onClosePressed().Bind(this, &SmartGemsPopupViewController::Close));
		view->Setup(GetSimpleOptions());
		co_return;
	}

	const std::int64_t requiredAmount_;
};

} // namespace critters
