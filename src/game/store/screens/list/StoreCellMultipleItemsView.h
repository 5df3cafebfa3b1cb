#pragma once

#include "game/store/screens/list/StoreCellItemView.h"
#include "game/store/screens/list/StoreCellRewardView.h"

namespace critters {

// The cell of a bundle: a title and a card for each reward, up to the number of cards in the template.
class StoreCellMultipleItemsView final : public StoreCellItemView {
public:
	void List(Members& m) override;

private:
	void LayoutRewards() override;
	void LayoutTexts(const StoreProductData& data);

	Ref<Label> title;
	Ref<Label> description;
	std::vector<Ref<StoreCellRewardView>> shopCellReward;
};

} // namespace critters
