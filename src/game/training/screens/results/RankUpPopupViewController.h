/*
 * Hands the critter to the rank-up view once that view has loaded. It binds no button of its own
 * and plays no further animation.
 */
#pragma once

#include "game/training/screens/results/RankUpPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// The short celebration of a rank-up.
class RankUpPopupViewController final : public AnimatedPopupViewController<RankUpPopupView> {
public:
	NAMED(RankUpPopupViewController);
	RankUpPopupViewController(std::shared_ptr<NewCharacterHandler> character, ViewControllerContext& context)
		: AnimatedPopupViewController(context), character(std::move(character)) {}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		view->Setup(character);
		co_return;
	}

	// Shared ownership keeps the critter alive while the view is still loading.
	const std::shared_ptr<NewCharacterHandler> character;
};

} // namespace critters
