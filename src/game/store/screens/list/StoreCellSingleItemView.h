#pragma once

#include "game/rules/AppDateTime.h"
#include "game/store/screens/list/StoreCellItemView.h"
#include "game/store/screens/list/StoreCellRewardView.h"
#include "game/ui/effects/ShinyMotionController.h"

namespace critters {

// The cell of a product with a single reward. It has a shine effect while the product is free.
class StoreCellSingleItemView final : public StoreCellItemView {
public:
	void List(Members& m) override {
		StoreCellItemView::List(m);
		m("shopCellReward", shopCellReward).Optional("shinyMotionController", shinyMotionController);
	}

private:
	void LayoutRewards() override {
		shopCellReward->LayoutCell(presentationArgs().rewards.front(), false);
		if (!shinyMotionController) return;
		const bool isFree = presentationArgs().product->CanBeObtainedForFree(AppDateTime::UtcNow());
		isFree ? shinyMotionController->StartShiny() : shinyMotionController->StopShiny();
	}

	Ref<StoreCellRewardView> shopCellReward;
	Ref<ShinyMotionController> shinyMotionController;
};

} // namespace critters
