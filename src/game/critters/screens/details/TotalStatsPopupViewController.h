/*
 * Hands a critter to the stats table once the popup's view has loaded, and closes the popup when
 * the view asks for it.
 */
#pragma once

#include "game/critters/screens/details/TotalStatsPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// Shows how all stats of a critter are composed.
class TotalStatsPopupViewController final : public AnimatedPopupViewController<TotalStatsPopupView> {
public:
	NAMED(TotalStatsPopupViewController);
	TotalStatsPopupViewController(std::shared_ptr<NewCharacterHandler> character, ViewControllerContext& context)
		: AnimatedPopupViewController(context), character(std::move(character)) {}

private:
	// character must not be null here. The table is filled once, so stats that change while the
	// popup is open aren't followed.
	Task<> OnLoadComplete(CancellationToken) override {
		view->Setup(*character);
		disposables.Add(view->onClose().Bind(this, &TotalStatsPopupViewController::Close));
		co_return;
	}

	const std::shared_ptr<NewCharacterHandler> character;
};

} // namespace critters
